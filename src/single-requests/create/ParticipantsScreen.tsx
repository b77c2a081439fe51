import { ContactPicker, ContactPickerVariant } from '@/members/parts/ContactPicker';
import { Page, PageVariant } from '@/ui/Page';
import type { SingleScreenProps } from '../screenProps';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { updateContacts } from './requestDraft';

export function ParticipantsScreen({ navigation }: SingleScreenProps<'Participants'>) {
  const { changeSplit } = useSinglePaymentRequestStore();
  const contacts = useSinglePaymentRequestSelector((draft) => draft.contacts);

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <ContactPicker
        variant={ContactPickerVariant.Participants}
        multiple
        includeMyself
        defaultValue={contacts}
        onAddContactsPress={(picked) => {
          changeSplit(updateContacts(picked), true);
          navigation.popTo('Shares');
        }}
      />
    </Page>
  );
}
