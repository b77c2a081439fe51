import { ContactPicker } from '@/members/parts/ContactPicker';
import type { DirectPayParams, InnerScreenProps } from '@/shell/routing/screenParams';
import { Page, PageVariant } from '@/ui/Page';

export const ChooseBeneficiaryScreen = ({
  navigation,
}: InnerScreenProps<DirectPayParams, 'ChooseBeneficiary'>) => (
  <Page variant={PageVariant.Secondary} useBottomPadding={false}>
    <ContactPicker onFriendPress={(userId) => navigation.navigate('Pay', { userId })} />
  </Page>
);
