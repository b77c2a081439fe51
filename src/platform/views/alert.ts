// biome-ignore lint/style/noRestrictedImports: this module is the wrapper
import { Alert } from 'react-native';
import type { ShowPlatformAlert } from './alert.web';

export const showPlatformAlert: ShowPlatformAlert = ({ title, message, buttons, onDismiss }) =>
  Alert.alert(
    title,
    message,
    buttons.map(({ preferred, ...button }) => ({ ...button, isPreferred: preferred })),
    { cancelable: onDismiss !== undefined, onDismiss },
  );
