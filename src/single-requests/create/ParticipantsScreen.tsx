import { useLayoutEffect } from 'react';
import { ContactPicker, ContactPickerVariant } from '@/members/parts/ContactPicker';
import { createHeaderLeftIcon } from '@/shell/headers/headerButtons';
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

  // Only this arrow removes the participants. The system's back button and gesture keep them.
  useLayoutEffect(() => {
    function onPress() {
      changeSplit(updateContacts([]));
      navigation.goBack();
    }
    navigation.setOptions({ headerLeft: createHeaderLeftIcon('arrowLeft', { onPress }) });
  }, [navigation, changeSplit]);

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
