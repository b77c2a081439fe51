import { Image } from 'expo-image';
import { useState } from 'react';
import { type PressableProps, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { ShortDate } from '@/money/format/ShortDate';
import type { QueueListItemState } from '@/state/transactions/queueItem';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text, type TextColor } from '@/ui/Text';
import { Resource, useResource } from '@/ui/theme/useResource';
import { QueueState } from '../parts/QueueState';

export const LIST_LIST_CELL_HEIGHT = 93;

type ListListCellProps = Omit<PressableProps, 'children' | 'style'> & {
  name: string;
  image?: string | null;
  /** The time of the latest activity, in milliseconds. */
  time?: number;
  /** Absent while it is not known. */
  balance?: string;
  balanceColor: TextColor;
  activity?: string;
  /** Whether transactions of the list wait in the offline queue, or were refused. */
  queueState?: QueueListItemState;
};

/** One row of the feed. Takes primitive props, so it re-renders only when one of them changes. */
export function ListListCell({
  name,
  image,
  time,
  balance,
  balanceColor,
  activity,
  queueState,
  ...props
}: ListListCellProps) {
  const { t } = useTranslation();
  const fallback = useResource(Resource.Fallback);
  const [failed, setFailed] = useState<string | null>();
  const picture = image && image !== failed ? { uri: image } : fallback;

  return (
    <PressableRow style={styles.cell} {...props}>
      <Image
        aria-hidden
        source={picture}
        recyclingKey={picture === fallback ? 'fallback' : image}
        onError={() => setFailed(image)}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <View style={styles.firstLine}>
          <Text weight="bold" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <QueueState status={queueState} style={styles.queueState} />
          {time !== undefined && <ShortDate time={time} size={14} color="secondary" />}
        </View>
        <Text size={14} numberOfLines={1}>
          {t('signed_in.list.my_balance')}{' '}
          <Text weight="bold" color={balanceColor}>
            {balance ?? '–'}
          </Text>
        </Text>
        {activity && (
          <Text size={14} color="secondary" numberOfLines={2} style={styles.activity}>
            {activity}
          </Text>
        )}
      </View>
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  cell: { minHeight: LIST_LIST_CELL_HEIGHT, paddingVertical: 10 },
  picture: { width: 60, height: 60, borderRadius: 8 },
  texts: { flex: 1, gap: 2 },
  firstLine: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  name: { flex: 1 },
  queueState: { alignSelf: 'center' },
  activity: { maxWidth: '85%' },
});
