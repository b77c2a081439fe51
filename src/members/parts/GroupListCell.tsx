import { StyleSheet, View } from 'react-native';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { EmptyState, EmptyStateType } from '@/ui/EmptyState';
import { Icon } from '@/ui/Icon';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { memberCountText } from '../memberCountText';
import { groupSizeSelector } from '../splitTemplates';

const GROUP_CELL_HEIGHT = 58;

type GroupListCellProps = {
  group: SplitTemplate;
  onPress: (group: SplitTemplate) => void;
};

/** A group's name and the number of its members. */
export function GroupListCell({ group, onPress }: GroupListCellProps) {
  const { t } = useTranslation();
  const { secondary } = useTheme().colors.label;
  const { name } = group.split_template;
  const size = useAppSelector((state) => groupSizeSelector(state, group.split_template));
  return (
    <PressableRow
      aria-label={`${name}, ${memberCountText(t, size)}`}
      onPress={() => onPress(group)}
      style={styles.cell}
    >
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <View style={styles.count}>
        <Icon name="groups" size={16} color={secondary.foreground} />
        <Text color="secondary">{size}</Text>
      </View>
    </PressableRow>
  );
}

type GroupListEmptyProps = { isInitialized: boolean; hasFailed: boolean; onFetchAgain: () => void };

/** Stands in for a list of groups that has no rows. */
export function GroupListEmpty({ isInitialized, hasFailed, onFetchAgain }: GroupListEmptyProps) {
  return (
    <View style={styles.empty}>
      {isInitialized ? (
        <EmptyState
          type={EmptyStateType.Groups}
          title="groups.manage.empty.title"
          description="groups.manage.empty.description"
        />
      ) : (
        <ListTimeout hasNetworkError={hasFailed} onFetchAgain={onFetchAgain}>
          <Loader />
        </ListTimeout>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { height: GROUP_CELL_HEIGHT },
  name: { flex: 1 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  empty: { flexGrow: 1, justifyContent: 'center', minHeight: 240, paddingVertical: 24 },
});
