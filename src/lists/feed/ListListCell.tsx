import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { Pressable, type PressableProps, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
import { Resource, useResource } from '@/ui/theme/useResource';
import { useTheme } from '@/ui/theme/useTheme';

export const LIST_LIST_CELL_HEIGHT = 93;

const JUST_NOW_MS = 2 * 60_000;

type ListListCellProps = Omit<PressableProps, 'children' | 'style'> & {
  name: string;
  image?: string | null;
  /** When something happened last, in milliseconds. */
  time?: number;
  balance: string;
  balanceColor: string;
  activity?: string;
};

/** One list of the feed, from plain values: it is drawn again only when one of them changes. */
export function ListListCell({
  name,
  image,
  time,
  balance,
  balanceColor,
  activity,
  ...props
}: ListListCellProps) {
  const { t } = useTranslation();
  const { list, label } = useTheme().colors;
  const fallback = useResource(Resource.Fallback);
  const [failed, setFailed] = useState<string | null>();
  const picture = image && image !== failed ? { uri: image } : fallback;
  const primary = { color: label.primary.foreground };
  const secondary = { color: label.secondary.foreground };

  return (
    <Pressable
      role="button"
      style={({ pressed }) => [
        styles.cell,
        { backgroundColor: list.item[pressed ? 'pressed' : 'normal'].background },
      ]}
      {...props}
    >
      <Image
        aria-hidden
        source={picture}
        recyclingKey={picture === fallback ? 'fallback' : image}
        onError={() => setFailed(image)}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <View style={styles.firstLine}>
          <QuicksandBold numberOfLines={1} style={[styles.name, primary]}>
            {name}
          </QuicksandBold>
          {time !== undefined && (
            <QuicksandMedium style={[styles.small, secondary]}>
              <ShortDate time={time} />
            </QuicksandMedium>
          )}
        </View>
        <QuicksandMedium numberOfLines={1} style={[styles.small, primary]}>
          {t('signed_in.list.my_balance')}{' '}
          <QuicksandBold style={{ color: balanceColor }}>{balance}</QuicksandBold>
        </QuicksandMedium>
        {activity && (
          <QuicksandMedium numberOfLines={2} style={[styles.small, styles.activity, secondary]}>
            {activity}
          </QuicksandMedium>
        )}
      </View>
    </Pressable>
  );
}

/** Doesn't stay "Just now" for as long as the list is in sight. */
function ShortDate({ time }: { time: number }) {
  const { formatDateShort } = useFormat();
  const [pastTime, setPastTime] = useState<number>();
  useEffect(() => {
    const left = time + JUST_NOW_MS - Date.now();
    if (left < 0) return;
    const timer = setTimeout(() => setPastTime(time), left);
    return () => clearTimeout(timer);
  }, [time]);
  return formatDateShort(time, time !== pastTime);
}

const styles = StyleSheet.create({
  cell: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: LIST_LIST_CELL_HEIGHT,
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  picture: { width: 60, height: 60, borderRadius: 8 },
  texts: { flex: 1, gap: 2 },
  firstLine: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  name: { flex: 1, fontSize: 16 },
  small: { fontSize: 14 },
  activity: { maxWidth: '85%' },
});
