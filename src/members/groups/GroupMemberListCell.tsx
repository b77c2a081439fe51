/*
 * Draws one member's row in a group form, joining the name and picture held in the store with a
 * multiplier that the parent owns. The row keeps no state of its own: a press or an entered
 * percentage goes up through `onChange` with the member's id, and the row shows the new value once
 * the parent passes it back.
 */
import { StyleSheet } from 'react-native';
import type { SplitTemplateShareType } from '@/api/entities/enumerations';
import { ShareRow } from '@/money/split/ShareRow';
import { useAppSelector } from '@/state/hooks';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { listMemberSelector } from '../selectors';
import type { GroupMember } from './groupValues';

const GROUP_LIST_CELL_HEIGHT = 60;
const MAX_FACTOR = 99;

type GroupMemberListCellProps = GroupMember & {
  listId: string;
  type: SplitTemplateShareType;
  onChange: (memberId: string, multiplier: number) => void;
};

export function GroupMemberListCell({
  listId,
  memberId,
  type,
  multiplier,
  onChange,
}: GroupMemberListCellProps) {
  const container = useAppSelector((state) => listMemberSelector(state, listId, memberId));

  // Percentages come through here directly, as fractions such as 0.605, so the bounds of the two
  // steps below don't apply to them.
  const change = (next: number) => onChange(memberId, next);
  // At 99 the sum of 100 is cut back to 99, and `onChange` still runs with the unchanged value. A
  // press on the multiplier also lands here, except at 1, where it goes down to 0 and so takes the
  // member out.
  const increment = () => change(Math.min(multiplier + 1, MAX_FACTOR));
  const decrement = () => change(Math.max(multiplier - 1, 0));

  // Has to stay below the selector, as React needs the same hooks to run on each render.
  if (!container) return null;
  const { nickname, avatar, user_id } = container.member;
  return (
    <ShareRow
      name={nickname}
      avatar={
        <ProfileImage
          size={36}
          image={{ uri: avatar.image?.medium }}
          initials={avatar.initials}
          userId={user_id ?? undefined}
        />
      }
      type={type}
      multiplier={multiplier}
      isActive={multiplier !== 0}
      onPressName={() => multiplier === 0 && increment()}
      onPressMultiplier={multiplier === 1 ? decrement : increment}
      onIncrement={increment}
      onDecrement={decrement}
      onPercentChange={change}
      style={styles.cell}
    />
  );
}

const styles = StyleSheet.create({
  cell: { height: GROUP_LIST_CELL_HEIGHT },
});
