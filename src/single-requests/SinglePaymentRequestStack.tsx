import { NavigationId } from '@/shell/routing/routes';
import type { SinglePaymentRequestParams } from '@/shell/routing/screenParams';
import { NestedStack, type StackTable, withCloseIcon } from '@/shell/routing/screenTable';
import { ChooseCurrencyScreen } from './create/ChooseCurrencyScreen';
import { CreateSinglePaymentRequestScreen } from './create/CreateSinglePaymentRequestScreen';
import { ParticipantsScreen } from './create/ParticipantsScreen';
import { RequestDraftProvider } from './create/RequestDraftProvider';
import { SharesScreen } from './create/SharesScreen';
import { SinglePaymentRequestDetailScreen } from './overview/SinglePaymentRequestDetailScreen';
import { CreateSinglePayableScreen } from './pay/CreateSinglePayableScreen';
import { DeclineSinglePayableScreen } from './pay/DeclineSinglePayableScreen';
import { SinglePayableDetailScreen } from './pay/SinglePayableDetailScreen';
import type { SingleScreenProps } from './screenProps';

/** Row options: a close icon, and no swipe, which would close the whole stack. */
const closing = (props: Parameters<typeof withCloseIcon>[0]) => ({
  ...withCloseIcon(props),
  gestureEnabled: false,
});

function isAboveOwnRequest({ route, navigation }: SingleScreenProps<'SinglePayableDetail'>) {
  const { routes } = navigation.getState();
  const below = routes.slice(
    0,
    routes.findIndex(({ key }) => key === route.key),
  );
  return below.some(
    ({ params }) =>
      params &&
      'singlePaymentRequestId' in params &&
      params.singlePaymentRequestId === route.params.singlePaymentRequestId,
  );
}

const screens: StackTable<SinglePaymentRequestParams> = {
  CreateSinglePaymentRequest: {
    title: 'signed_in.single_payment_request.create_single_payment_request',
    screen: CreateSinglePaymentRequestScreen,
    options: withCloseIcon,
  },
  Participants: {
    title: 'signed_in.single_payment_request.add_participants',
    screen: ParticipantsScreen,
  },
  Shares: {
    title: 'signed_in.single_payment_request.create_single_payment_request',
    screen: SharesScreen,
  },
  ChooseCurrency: { title: 'web.titles.choose_currency', screen: ChooseCurrencyScreen },

  SinglePaymentRequestDetail: {
    screen: SinglePaymentRequestDetailScreen,
    options: ({ t, ...props }) => ({
      title: props.route.params.singlePayableId
        ? t('signed_in.single_payment_request.single_payable')
        : t('signed_in.single_payment_request.single_payment_request'),
      ...closing(props),
    }),
  },
  SinglePayableDetail: {
    title: 'signed_in.single_payment_request.single_payable',
    screen: SinglePayableDetailScreen,
    options: (props) => (isAboveOwnRequest(props) ? {} : closing(props)),
  },
  CreateSinglePayable: {
    title: 'signed_in.single_payment_request.create_single_payable',
    screen: CreateSinglePayableScreen,
  },
  DeclineSinglePayable: {
    title: 'signed_in.single_payment_request.decline_single_payable',
    screen: DeclineSinglePayableScreen,
    options: (props) =>
      props.navigation.getState().routes[0]?.key === props.route.key ? closing(props) : {},
  },
};

/** The screens that create, show, pay and decline a request outside any list. */
export const SinglePaymentRequestStack = () => (
  <RequestDraftProvider>
    <NestedStack id={NavigationId.SinglePaymentRequest} screens={screens} />
  </RequestDraftProvider>
);
