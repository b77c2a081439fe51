/*
 * Runs the settlement functions on what the API client reads from a test server, so that server
 * records, response shapes and analysis are tested together. Most tests go through `settle`, which
 * starts the app with a trip, settles its list and fetches the result. Some then alter the fetched
 * settlement to imitate responses that lack data or hold odd values.
 */
import { settleList } from '@server/settlement/settleList';
import { euros, makeIncome, splitEqually } from '@server/store/records';
import { apiCalls } from '@/api/apiCalls';
import type { PayableState } from '@/api/entities/enumerations';
import { listSettlementShape } from '@/api/records/balances';
import { Unreadable } from '@/api/shape';
import { translate } from '@/localisation/i18n';
import { startApp } from '@/testing/startApp';
import { makeTrip, tripExpense } from '@/testing/trip';
import {
  analyseSettlement,
  formatSettlement,
  getCommitmentTitle,
  getSettlementTranslationKey,
} from './commitments';
import { spendingIn } from './spending';

/**
 * `records` are spread after the trip, so the expenses given here replace those of the trip. An
 * empty object keeps the trip as it is.
 */
async function settle(records: Parameters<typeof startApp>[0], state: PayableState = 'unpaid') {
  const trip = makeTrip();
  const { server } = await startApp({ ...trip, ...records });
  const { id } = settleList(server, 'trip');
  // The states change before the request, so the response already carries them. The inner `id` is
  // a commitment's; the request below uses the settlement's.
  for (const { id } of server.commitments.where()) server.commitments.change(id, { state });
  return { settlement: await apiCalls.getSettlementApi(id), userId: trip.user.id };
}

// The user is ana. Paid and marked commitments count as settled, while processing ones and those
// in a state the app doesn't know stay open. Between ben and cleo the user has no part, so nothing
// is open for them whatever the state.
test.each([
  ['ana', 'ben', 'unpaid', 'Ben owes you', 'You are owed 500', 'unpaid'],
  ['ana', 'ben', 'paid', 'Ben paid you', 'You are even 🎉 0', undefined],
  ['ben', 'ana', 'processing', 'You owe Ben', 'You owe -500', 'processing'],
  ['ben', 'ana', 'of a newer server', 'You owe Ben', 'You owe -500', 'unknown'],
  ['ben', 'ana', 'marked', 'You paid Ben', 'You are even 🎉 0', undefined],
  ['ben', 'cleo', 'unpaid', 'Cleo owes Ben', 'You are even 🎉 0', undefined],
  ['ben', 'cleo', 'marked', 'Cleo paid Ben', 'You are even 🎉 0', undefined],
])(
  '%s paid for %s, and the commitment is %s',
  async (payer, sharer, state, title, summary, open) => {
    // The sharer bears the whole 500, so there is a single commitment, in which the sharer pays
    // the payer.
    const expenses = [tripExpense(payer, 500, [sharer])];
    const { settlement, userId } = await settle({ expenses }, state as PayableState);

    const titles = formatSettlement(settlement, userId).map((one) =>
      getCommitmentTitle(one, translate),
    );
    const analysis = analyseSettlement(settlement, userId);
    expect(titles).toEqual([title]);
    expect(analysis.openStatus).toBe(open);
    // The amount keeps its sign next to the text, so a wrong direction fails even where the
    // wording is right.
    expect(`${translate(getSettlementTranslationKey(analysis))} ${analysis.openAmount}`).toBe(
      summary,
    );
  },
);

test('spending is net of incomes, and somebody who joined later sees only the total', async () => {
  const refund = makeIncome({
    list_id: 'trip',
    received_by_id: 'ana',
    amount: euros(600),
    shares: splitEqually(euros(600), ['ana', 'ben']),
  });
  const expenses = [tripExpense('ana', 300), tripExpense('ben', 3000)];
  const { settlement, userId } = await settle({ expenses, incomes: [refund] });
  const figures = (id: string) => spendingIn(settlement, id).map(({ fractional }) => fractional);

  // The total is 300 + 3000 - 600 = 2700. Ana paid 300 and received 600, which gives -300. Her
  // share of the costs, 1100, less her half of the refund, 300, gives 800.
  expect(figures(userId)).toEqual([2700, -300, 800]);
  expect(figures('newcomer')).toEqual([2700]);
  expect(getSettlementTranslationKey(analyseSettlement(settlement, 'newcomer'))).toBe(
    'signed_in.settlements.not_participated',
  );
});

// Without the members there are no figures, but the parties of the commitments still show that the
// user took part. Only when both are left out does nothing link the user to the settlement.
test.each([
  ['the totals that are 0', ['incomes_received_total', 'incomes_shared_total'], 3, 'owed'],
  ['its members', ['member_instances'], 0, 'owed'],
  ['its members and commitments', ['member_instances', 'commitments'], 0, 'not_participated'],
])('a settlement that comes without %s is readable', async (_, omit, lines, key) => {
  const trip = makeTrip();
  const { server } = await startApp(trip);
  const { id } = settleList(server, 'trip');
  // The last row needs a settlement that is committed: without commitments, any other state counts
  // as pending, and that is checked before participation.
  server.settles.change(id, { created_at: 0 });
  server.faults.push({ path: '/api/settles', omit });

  const settlement = await apiCalls.getSettlementApi(id);
  expect(spendingIn(settlement, trip.user.id)).toHaveLength(lines);
  expect(getSettlementTranslationKey(analyseSettlement(settlement, trip.user.id))).toBe(
    `signed_in.settlements.${key}`,
  );
});

test('nobody is called even while the server works out who owes whom', async () => {
  const { settlement, userId } = await settle({});
  // A copy, so the change of state below doesn't touch the fetched settlement. `text` is a
  // function because it must analyse the copy again after that change.
  const pending = { settle: { ...settlement.settle, commitments: [] } };
  const text = () => translate(getSettlementTranslationKey(analyseSettlement(pending, userId)));
  expect(text()).toBe('Processing');

  pending.settle.state = 'committed';
  expect(text()).toBe('You are even 🎉');
});

test('a settlement with a total that is no amount is unreadable', async () => {
  const { settlement } = await settle({});
  const [first] = settlement.settle.member_instances;
  // The other fields come from a readable settlement; the total is a string where a number
  // belongs. The shape returns an `Unreadable` instead of throwing.
  const member_instance = { ...first?.member_instance, costs_total: { fractional: '1000' } };
  const odd = { settle: { ...settlement.settle, member_instances: [{ member_instance }] } };
  expect(listSettlementShape(odd)).toBeInstanceOf(Unreadable);
});

test('a settlement without expenses and incomes shows no spending', async () => {
  const { settlement, userId } = await settle({ expenses: [] });
  expect(spendingIn(settlement, userId)).toEqual([]);
});

test('a debt counts also if its payer comes without a user', async () => {
  const { settlement, userId } = await settle({ expenses: [tripExpense('ben', 500, ['ana'])] });
  // The user owes ben here. With `user` gone, only the id of the member instance still identifies
  // them as the payer; without that match the open amount would be 0 and they would seem even.
  for (const { commitment } of settlement.settle.commitments) commitment.payer.user = null;
  expect(analyseSettlement(settlement, userId).openAmount).toBe(-500);
});
