import { useTranslation } from '@/localisation/useTranslation';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { ContextMenuArea } from '@/platform/views/ContextMenuArea';
import { useAppSelector } from '@/state/hooks';
import { hasAllBalancesSelector, selectMyListBalanceByListId } from '@/state/slices/myBalances';
import { useSwipeGroup } from '@/ui/rows/SwipeGroup';
import { useTheme } from '@/ui/theme/useTheme';
import { queueStateSelector } from '../selectors';
import { useListByIdFromStore } from '../useLists';
import { ListListCell } from './ListListCell';
import { ListListCellSwiper, type SwipeHandlers } from './ListListCellSwiper';
import { archiveLabel, type ListListMode } from './ListListMode';
import { useLatestActivity } from './useLatestActivity';

export type CellHandlers = SwipeHandlers & {
  onPressList: (listId: string) => void;
  onPressLongList: (listId: string, listName: string) => void;
  /** Called on right-click or the menu key, the mouse and keyboard equivalent of a long press. */
  onOpenMenu: (listId: string, listName: string) => void;
};

type ListListCellMenuProps = CellHandlers & {
  totalWidth: number;
  mode: ListListMode;
  listId: string;
};

/** A feed row connected to the store, with its swipe actions and context menu. */
export function ListListCellMenu({
  totalWidth,
  mode,
  listId,
  onPressList,
  onPressLongList,
  onOpenMenu,
  onPressMore,
  onPressArchive,
}: ListListCellMenuProps) {
  const { t } = useTranslation();
  const rows = useSwipeGroup();
  const { colors } = useTheme();
  const { formatAmount } = useFormat();
  const { formatLatestActivity } = useLatestActivity();
  const userId = useAppSelector(({ user }) => user.id);
  const stored = useAppSelector(
    (state) => selectMyListBalanceByListId(state, listId)?.balance.amount,
  );
  const isKnown = useAppSelector((state) => stored !== undefined || hasAllBalancesSelector(state));
  const queueState = useAppSelector((state) => queueStateSelector(state, listId));
  const list = useListByIdFromStore(listId)?.list;

  // The list was archived or left, but its id is still in the feed's data.
  if (!list) return null;

  const { name, currency, image, latest_activity } = list;
  const balance = stored ?? { fractional: 0, currency };
  const activity = latest_activity?.activity;
  return (
    <ListListCellSwiper
      totalWidth={totalWidth}
      mode={mode}
      listId={listId}
      listName={name}
      onPressMore={onPressMore}
      onPressArchive={onPressArchive}
    >
      <ContextMenuArea onOpenMenu={() => onOpenMenu(listId, name)}>
        <ListListCell
          name={name}
          image={image.image?.small}
          time={activity && activity.created_at * 1000}
          balance={isKnown ? formatAmount(balance) : undefined}
          balanceColor={formatTextColorV3(colors.label.amount, balance.fractional)}
          activity={activity && formatLatestActivity(activity, userId)}
          queueState={queueState}
          onPress={() => {
            if (rows.isSwiping()) return;
            rows.reset();
            onPressList(listId);
          }}
          onLongPress={() => onPressLongList(listId, name)}
          accessibilityActions={[
            { name: 'more', label: t('general.more') },
            { name: 'archive', label: t(archiveLabel(mode)) },
          ]}
          onAccessibilityAction={({ nativeEvent }) =>
            nativeEvent.actionName === 'more' ? onPressMore(listId, name) : onPressArchive(listId)
          }
        />
      </ContextMenuArea>
    </ListListCellSwiper>
  );
}
