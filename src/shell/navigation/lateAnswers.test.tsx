import { CommonActions } from '@react-navigation/native';
import { makeUser } from '@server/store/records';
import { makeDebts } from '@server/testing/debts';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { delay } from 'es-toolkit/promise';
import { openUrl } from '@/platform/links/openUrl';
import { showPlatformAlert } from '@/platform/views/alert';
import { pressAlertButton } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { makeTrip } from '@/testing/trip';
import { dispatchToRootStack, navigationRef } from '../routing/navigationRef';
import { loadLaterScreens } from './laterScreen';

type Data = Parameters<typeof openApp>[0];

const payer = makeUser();
const beneficiary = makeUser();
const { records, commitment } = makeDebts(payer, beneficiary);
const asPayer: Data = { ...records, financialAccounts: [], user: payer };
const asBeneficiary: Data = { ...records, user: beneficiary };
const trip: Data = makeTrip();
const settledTrip: Data = { ...trip, expenses: [] };

const waitingFor = ({ requests }: Awaited<ReturnType<typeof openApp>>['server'], path: string) =>
  requests.filter((sent) => sent.path.startsWith(path) && sent.status === null);

async function press(...names: (string | RegExp)[]) {
  for (const name of names) fireEvent.press(await screen.findByRole('button', { name }));
}
const inMenu = (name: string) => async () => {
  fireEvent(await screen.findByText('Trip'), 'longPress');
  await press(name);
};
const inPaymentsTab = async () => {
  fireEvent.press(await screen.findByText('Payments'));
  await press('Pay & request', /^Payment request/);
};
const inSettings =
  (...names: (string | RegExp)[]) =>
  async () => {
    dispatchToRootStack(CommonActions.navigate('List', { id: 'trip' }));
    dispatchToRootStack(CommonActions.navigate('ListInfo', { id: 'trip' }));
    await press(...names);
  };
const inCommitment =
  (...names: string[]) =>
  async () => {
    navigationRef.navigate('CommitmentDetail', commitment);
    await press(...names);
  };
const confirmed = (begin: () => Promise<void>, answer: string) => async () => {
  jest.mocked(showPlatformAlert).mockClear();
  await begin();
  await waitFor(() => pressAlertButton(answer));
};

const members = '/api/lists/trip/members';
const invitations = '/api/lists/trip/invitations';
const accounts = '/api/financial_accounts';
const leave = (...names: (string | RegExp)[]) => confirmed(inSettings(...names), 'Leave');
const remove = confirmed(inSettings(/^Ben/, 'Remove from list'), 'OK, remove!');
const mark = confirmed(inCommitment('Mark as paid'), 'OK');

test('a payment request whose sheet has closed opens nothing, even in the same tab', async () => {
  await loadLaterScreens();
  const { server } = await openApp(trip);
  server.faults.push({ path: accounts, delayMs: 500, times: 9 });
  await inPaymentsTab();
  await waitFor(() => expect(waitingFor(server, accounts)).not.toEqual([]));
  jest.mocked(showPlatformAlert).mockClear();
  for (const tab of ['List', 'Payment'] as const) {
    navigationRef.navigate('SignedIn', { screen: tab });
    await delay(50);
  }
  await waitFor(() => expect(waitingFor(server, accounts)).toEqual([]));
  await delay(200);
  expect(showPlatformAlert).not.toHaveBeenCalled();
});

test.each<[name: string, path: string, begin: () => Promise<void>, data: Data, beneath: string]>([
  ['New expense', members, inMenu('New expense'), trip, 'List'],
  ['Add members', members, inMenu('Add members'), trip, 'List'],
  ['Payment request', accounts, inPaymentsTab, trip, 'all'],
  [
    'Remove from list',
    '/api/members/ben',
    inSettings(/^Ben/, 'Remove from list'),
    trip,
    'EditListMember',
  ],
  ['Remove from list (confirmed)', '/api/members/ben', remove, settledTrip, 'ListInfo'],
  ['Invite via WhatsApp', invitations, inSettings('Invite via WhatsApp'), trip, 'ListInfo'],
  ['Leave list', '/api/members/ana', leave('Leave list'), settledTrip, 'List'],
  ['Leave list (own member)', '/api/members/ana', leave(/^Ana/, 'Leave list'), settledTrip, 'List'],
  ['Pay', '/api/public_profiles', inCommitment('Pay', 'iDEAL'), asPayer, 'CommitmentDetail'],
  ['Share request', accounts, inCommitment('Share request'), asBeneficiary, 'CommitmentDetail'],
  ['Mark as paid', '/api/commitments', mark, asBeneficiary, 'CommitmentDetail'],
])('a late answer to "%s" leaves a form alone', async (_, path, begin, data, beneath) => {
  await loadLaterScreens();
  const { server } = await openApp(data);
  server.faults.push({ path, delayMs: 500, times: 9 });
  await begin();
  await waitFor(() => expect(waitingFor(server, path)).not.toEqual([]));
  jest.mocked(showPlatformAlert).mockClear();
  navigationRef.navigate('CreateList');
  fireEvent.changeText(await screen.findByLabelText('List name'), 'Rome');

  await waitFor(() => expect(waitingFor(server, path)).toEqual([]));
  await delay(200);
  expect(screen.getByDisplayValue('Rome')).toBeVisible();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Start');
  expect(showPlatformAlert).not.toHaveBeenCalled();
  expect(openUrl).not.toHaveBeenCalled();
  const late = /Send via WhatsApp|Marked as paid/;
  expect(screen.queryByText(late, { includeHiddenElements: true })).toBeNull();

  navigationRef.goBack();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(beneath));
});
