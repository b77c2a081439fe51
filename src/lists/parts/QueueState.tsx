import { View, type ViewProps } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { QueueListItemState } from '@/state/transactions/queueItem';
import { Icon } from '@/ui/Icon';
import { useTheme } from '@/ui/theme/useTheme';

type QueueStateProps = Pick<ViewProps, 'style'> & { status: QueueListItemState | undefined };

/** The mark of what waits in the offline queue, or was refused by the server. */
export function QueueState({ status, style }: QueueStateProps) {
  const { t } = useTranslation();
  const { icon } = useTheme().colors;
  const hasFailed = status === QueueListItemState.Error;
  if (!hasFailed && status !== QueueListItemState.Pending) return null;

  return (
    <View
      role="img"
      aria-label={t(hasFailed ? 'warnings.sync_error' : 'warnings.offline_message')}
      style={style}
    >
      <Icon
        name={hasFailed ? 'syncError' : 'syncPending'}
        size={16}
        color={(hasFailed ? icon.error : icon.pending).foreground}
        strokeWidth={2.5}
      />
    </View>
  );
}
