import { StyleSheet, View } from 'react-native';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { VirtualList, type VirtualListProps } from '@/ui/rows/VirtualList';
import { useTheme } from '@/ui/theme/useTheme';
import type { SettlementMemberCard } from '../memberCards';
import { FullSettlementCard } from './FullSettlementCard';

type SettlementCardListProps = Omit<
  VirtualListProps<SettlementMemberCard>,
  'data' | 'renderItem'
> & { cards: SettlementMemberCard[] };

/** The members' cards of a settlement or its preview, joined into one block. */
export function SettlementCardList({ cards, ...props }: SettlementCardListProps) {
  const { background } = useTheme().colors.container.secondary;
  return (
    <VirtualList
      data={cards}
      keyExtractor={({ member }) => member.id}
      renderItem={({ item, index }) => (
        <View
          style={[
            { backgroundColor: background },
            index === 0 && styles.first,
            index === cards.length - 1 && styles.last,
          ]}
        >
          <FullSettlementCard data={item} />
        </View>
      )}
      ItemSeparatorComponent={GenericSeparator}
      maintainVisibleContentPosition={{ disabled: true }}
      contentContainerStyle={styles.content}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  content: { padding: 16 },
  first: { borderTopStartRadius: 12, borderTopEndRadius: 12 },
  last: { borderBottomStartRadius: 12, borderBottomEndRadius: 12 },
});
