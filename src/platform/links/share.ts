import { Share } from 'react-native';
import type { ShareText } from './share.web';

export const shareText: ShareText = async ({ title, message }) => {
  const { action } = await Share.share({ title, message }, { subject: title, dialogTitle: title });
  return action === Share.dismissedAction ? 'dismissed' : 'shared';
};
