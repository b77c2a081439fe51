import { ModalStatusBar } from '@/shell/headers/ModalStatusBar';
import { NavigationId } from '@/shell/routing/routes';
import { type MemberProfileParams, MemberSet } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable, withCancelButton } from '@/shell/routing/screenTable';
import { ChooseTransactionCurrency } from '@/transactions/parts/ChooseTransactionCurrency';
import { MemberPaymentScreen } from './MemberPaymentScreen';
import { PickMemberScreen } from './PickMemberScreen';

const form = {
  title: 'signed_in.payment.settle',
  screen: MemberPaymentScreen,
  options: withCancelButton,
} as const;

const screens: StackTable<MemberProfileParams> = {
  CreatePayment: form,
  CreatePaymentRequest: form,
  ChooseActiveListMember: {
    screen: PickMemberScreen,
    options: ({ route, t }) => ({
      title:
        route.params.memberSet === MemberSet.PaymentRequest
          ? t('signed_in.transactions.who_paid')
          : t('signed_in.transactions.who_received'),
    }),
  },
  ChooseCreatePaymentCurrency: {
    title: 'web.titles.choose_currency',
    screen: ChooseTransactionCurrency,
  },
};

/** The screens on which the user pays a member of a list, or asks one for money. */
export const MemberProfilePaymentNavigator = () => (
  <>
    <ModalStatusBar />
    <NestedStack id={NavigationId.MemberProfile} screens={screens} />
  </>
);
