import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import type { ListMemberContainer } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import { Page, PageVariant } from '@/ui/Page';
import { buildUniqueNickname } from '../buildUniqueNickname';
import { createMemberAdder } from '../memberAdder';
import { type ContactPickerContact, ContactPickerContactType } from '../pickedContacts';
import { ContactPicker, ContactPickerVariant } from './ContactPicker';

type AddMembersPickerProps = {
  listId: string;
  addedName?: string;
  /** Called with all new members if one of them has no account. Otherwise the screen closes. */
  onNeedsInvitation: (containers: ListMemberContainer[]) => void;
};

/** The page that adds friends and typed names to a list. */
export function AddMembersPicker({ listId, addedName, onNeedsInvitation }: AddMembersPickerProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { showSuccess, showFailure } = useNotificationToast();
  const [addThunk] = useState(() => createMemberAdder(listId, buildUniqueNickname));

  async function add(picked: ContactPickerContact[]) {
    const contacts = picked.map(({ type, container: { id, nickname } }) =>
      type === ContactPickerContactType.Anonymous ? { nickname } : { userId: id },
    );
    const { added = [] } = (await dispatch(addThunk(contacts)).catch(reportUnexpected)) ?? {};
    const needsInvitation = added.some(({ member }) => member.user_id === null);

    if (added.length < contacts.length) showFailure(t('toasts.error'));
    else if (!needsInvitation) showSuccess(t('toasts.lists.add_members'));

    // With nobody added, the picks stay for another try. The user may also have left meanwhile.
    if (added.length === 0 || !navigation.isFocused()) return;
    if (needsInvitation) onNeedsInvitation(added);
    else navigation.goBack();
  }

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <ContactPicker
        variant={ContactPickerVariant.Members}
        listId={listId}
        addedName={addedName}
        multiple
        note={t('signed_in.list.invite.add_member_button_help_text')}
        onAddContactsPress={add}
      />
    </Page>
  );
}
