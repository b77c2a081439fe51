/*
 * Shows the members of a list as checkboxes in a filter sheet and edits one of two filter fields,
 * depending on the sheet's id. The members come from the store, while the picks live in the
 * parent's filters. A tap sends the whole new array for that field through `onChange`, and the
 * tick changes when the parent passes new filters back.
 */
import { xor } from 'es-toolkit/array';
import { ListSearchListItemsFilterId as Id } from '@/api/entities/enumerations';
import { truncateNickname } from '@/api/truncateNickname';
import { compareListMemberContainerOnUser } from '@/members/memberOrder';
import { listMembersArraySelector } from '@/members/selectors';
import { useAppSelector } from '@/state/hooks';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { FilterSheet, type FilterSheetProps } from './FilterSheet';
import { FilterRow } from './filterRows';

type SearchMembersSheetProps = FilterSheetProps & {
  id: Id.Payers | Id.Participants;
  listId: string;
};

/** Picks payers or participants. Removed members are listed too: their items still exist. */
export function SearchMembersSheet({ listId, ...sheet }: SearchMembersSheetProps) {
  const userId = useAppSelector((state) => state.user.id);
  const members = useAppSelector((state) => listMembersArraySelector(state, listId));
  // `sort` works in place, so it gets a copy and the selector's own array stays as it was.
  const sorted = [...members].sort((a, b) => compareListMemberContainerOnUser(a, b, userId, false));
  const field = sheet.id === Id.Payers ? 'payers' : 'involvedMembers';
  // Picks hold member ids, not user ids, so they depend neither on the row order nor on a linked
  // user.
  const picked = sheet.filters[field];

  return (
    <FilterSheet {...sheet}>
      {sorted.map(({ member: { id, user_id, nickname, avatar } }) => (
        <FilterRow
          key={id}
          role="checkbox"
          aria-label={nickname}
          text={truncateNickname(nickname)}
          leading={
            <ProfileImage
              size={36}
              image={{ uri: avatar.image?.small }}
              initials={avatar.initials}
              userId={user_id ?? undefined}
              showYou={user_id === userId}
            />
          }
          isSelected={picked.includes(id)}
          onPress={() => sheet.onChange({ [field]: xor(picked, [id]) })}
        />
      ))}
    </FilterSheet>
  );
}
