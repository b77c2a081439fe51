/*
 * Runs the app against the test server and reads how one share of a split request is worded in
 * every state of the table. There is one test for each viewer: the payer, the receiver and an
 * outsider. Each test opens the app once and then, for each state, adds a new request, brings its
 * first share into that state, and reads the share's row in the overview and after that its own
 * screen.
 */
import { StackActions } from '@react-navigation/native';
import { addSingleRequest } from '@server/payables/singleRequests';
import { payablesOf } from '@server/payables/singleViews';
import { completeDuePayments, startPayment } from '@server/payments/paymentStates';
import type { Database } from '@server/store/database';
import { euros, makePayment, makeUser } from '@server/store/records';
import { act, screen, waitFor, within } from '@testing-library/react-native';
import { dispatchToRootStack } from '@/shell/routing/navigationRef';
import { openApp } from '@/testing/openApp';

// Each test walks through seven states with two screens apiece in one app, so it needs a generous
// limit.
jest.setTimeout(60_000);

const noor = makeUser();
const ben = makeUser({ first_name: 'Ben' });
const cleo = makeUser({ first_name: 'Cleo' });

type Share = { singlePaymentRequestId: string; singlePayableId: string };

/**
 * Puts a payment by Ben on the server, starts it, and completes those that are due. A delay of 0
 * makes it due at once and the share ends up paid; 600,000 ms leaves it processing for the length
 * of the test.
 */
const pay = (delayMs: number) => (server: Database, share: Share) => {
  const payable = { kind: 'single_payable', id: share.singlePayableId };
  const payer = { user: { id: ben.id } };
  const fields = { payable, payer, amount: euros(500), beneficiary_id: noor.id };
  startPayment(server, server.payments.put(makePayment(fields)).id, delayMs);
  completeDuePayments(server);
};

/**
 * The positions matter: the test picks a viewer's pair by its index, 1 to 3, so a new element
 * belongs at the end.
 */
type State = [
  reach: (server: Database, share: Share) => unknown,
  // The share's row in the overview, then its own screen, as each of them sees it.
  payer: [string, string],
  receiver: [string, string],
  visitor: [string, string],
];

/**
 * The keys only label the states; the test uses the values. A timestamp of 5 is enough to mark a
 * decline or cancellation, and as an expiry time in seconds it lies far in the past. `marked` sets
 * the state without a payment while `paid` goes through one, and both must read the same.
 */
const STATES: Record<string, State> = {
  requested: [
    () => undefined,
    ['Pay', 'Pay Noor Visser, Choose payment method'],
    ['PENDING', 'You request from Ben, Share request'],
    ['PENDING', 'Noor Visser requests from Ben'],
  ],
  processing: [
    pay(600_000),
    ['Processing', 'Noor Visser requests from you, Processing'],
    ['Processing', 'You request from Ben, Processing'],
    ['Processing', 'Noor Visser requests from Ben, Processing'],
  ],
  declined: [
    (server, { singlePayableId: id }) => server.singlePayables.change(id, { declined_at: 5 }),
    ['DECLINED', 'Noor Visser requests from you, Declined'],
    ['DECLINED', 'You request from Ben, Declined'],
    ['DECLINED', 'Noor Visser requests from Ben, Declined'],
  ],
  cancelled: [
    (server, { singlePaymentRequestId: id }) =>
      server.singleRequests.change(id, { cancelled_at: 5 }),
    ['CANCELLED', 'Noor Visser requests from you, Cancelled'],
    ['CANCELLED', 'You request from Ben, Cancelled'],
    ['CANCELLED', 'Noor Visser requests from Ben, Cancelled'],
  ],
  expired: [
    (server, { singlePaymentRequestId: id }) => server.singleRequests.change(id, { expires_at: 5 }),
    ['EXPIRED', 'Noor Visser requests from you, EXPIRED'],
    ['EXPIRED', 'You request from Ben, EXPIRED'],
    ['EXPIRED', 'Noor Visser requests from Ben, EXPIRED'],
  ],
  marked: [
    (server, { singlePayableId: id }) => server.singlePayables.change(id, { state: 'marked' }),
    ['PAID', 'You paid, Paid'],
    ['PAID', 'Ben paid you, Paid'],
    ['PAID', 'Ben paid Noor Visser, Paid'],
  ],
  paid: [
    pay(0),
    ['PAID', 'You paid, Paid'],
    ['PAID', 'Ben paid you, Paid'],
    ['PAID', 'Ben paid Noor Visser, Paid'],
  ],
};

/** What tells where a share stands. */
const WORDS = /^(pay|pending|processing|declined|cancelled|expired|paid)$/i;
/**
 * Case matters here, unlike in the row's pattern. Text on the screen that fits none of these
 * alternatives is left out of the comparison, so a new kind of label has to be added before a
 * state can expect it.
 */
const TEXTS =
  /^(Pay Noor.*|.* requests? from .*|.* paid.*|Choose.*|Share.*|Paid|Processing|Declined|Cancelled|EXPIRED)$/;

/**
 * Children may be one string or an array of pieces, so both are flattened and joined per text. Two
 * texts, "You paid" and "Paid", give "You paid, Paid" in the order in which the query found them.
 */
const read = (texts: ReturnType<typeof screen.queryAllByText>) =>
  texts.map(({ props }) => [props.children].flat().join('')).join(', ');

test.each([
  ['the payer', ben, 1],
  ['the receiver', noor, 2],
  ['a visitor', cleo, 3],
] as const)('where a share stands, as %s sees it', async (_, user, column) => {
  const { server } = await openApp({ user, users: [noor, ben, cleo] });
  const open = (name: 'SinglePaymentRequestDetail' | 'SinglePayableDetail', params: Share) =>
    act(() =>
      dispatchToRootStack(StackActions.push('SinglePaymentRequest', { screen: name, params })),
    );
  const close = () => act(() => dispatchToRootStack(StackActions.popToTop()));

  // Takes the tuple apart by index: with column 2, `expected` is the receiver's pair.
  for (const { 0: reach, [column]: expected } of Object.values(STATES)) {
    // Every state gets its own request, so changes made for one state don't carry over. The second
    // share is Dirk's, a name that the row query below doesn't match.
    const { id: singlePaymentRequestId } = addSingleRequest(server, noor, {}, [
      { splitted_user_id: ben.id, splitted_user_nickname: 'Ben', amount: euros(500) },
      { splitted_user_id: 'typed', splitted_user_nickname: 'Dirk', amount: euros(700) },
    ]);
    // Takes the first payable to be Ben's, whose share is listed first above. The empty string
    // only satisfies the type.
    const singlePayableId = payablesOf(server, singlePaymentRequestId)[0]?.id ?? '';
    const share = { singlePaymentRequestId, singlePayableId };
    // The server is changed before a screen opens, so the screen loads the share in its final
    // state.
    reach(server, share);

    open('SinglePaymentRequestDetail', share);
    // Ben sees his own row as "You", the others see it as "Ben". The query fails if more than one
    // button matches.
    const row = await screen.findByRole('button', { name: /^(You|Ben)$/ });
    expect(read(within(row).getAllByText(WORDS))).toBe(expected[0]);
    // Both readings search what is rendered, so the overview has to go before the share's screen
    // opens, and that screen before the next state.
    close();
    open('SinglePayableDetail', share);
    // The title and the status may appear at different moments, so the whole reading is repeated
    // until it matches. `queryAllByText` gives an empty list instead of throwing while nothing is
    // there.
    await waitFor(() => expect(read(screen.queryAllByText(TEXTS))).toBe(expected[1]));
    close();
  }
});
