import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { DEFAULT_CATEGORY_ID, DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import { makeInitial } from '@/testing/scaffolds';
import { startApp } from '@/testing/startApp';
import {
  ListTransactionProvider,
  useListTransaction,
} from '../editor/state/ListTransactionProvider';
import { TRAction, type TransactionAction } from '../editor/state/listTransactionReducer';
import { TransactionDescription } from './TransactionDescription';

const SEARCH = '/api/categories/search';
const TAXI = 10000400;
const COFFEE = 20000300;
const PATIENT = { timeout: 10_000 };

const onRender = jest.fn<void, [ReturnType<typeof useListTransaction>]>();
function Form() {
  onRender(useListTransaction());
  return <TransactionDescription setTransactionImage={jest.fn()} handleCategoryPress={jest.fn()} />;
}

async function openForm(...actions: TransactionAction[]) {
  const { server, store } = await startApp();
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  render(
    <Provider store={store}>
      <ListTransactionProvider listId="list">
        <Form />
      </ListTransactionProvider>
    </Provider>,
  );

  const editing = onRender.mock.lastCall?.[0];
  if (!editing) throw new Error('The form did not open.');
  act(() => {
    editing.dispatchTransaction({ action: TRAction.Init, payload: makeInitial() });
    actions.forEach(editing.dispatchTransaction);
  });

  const searches = () => server.requests.filter(({ path }) => path === SEARCH);
  const category = () => {
    const { transaction } = editing.getScaffold();
    return [transaction?.category_id, transaction?.category_source];
  };
  return {
    server,
    searches,
    category,
    expectCategory: (id: number, source: string) =>
      waitFor(() => expect(category()).toEqual([id, source]), PATIENT),
    untilSearches: (count: number) =>
      waitFor(() => expect(searches()).toHaveLength(count), PATIENT),
  };
}

const type = (...texts: string[]) => {
  for (const text of texts) fireEvent.changeText(screen.getByPlaceholderText('Description'), text);
};

test('a word typed quickly is looked up once, and its category is shown', async () => {
  const { searches, expectCategory } = await openForm();
  type('t', 'ta', 'tax', 'taxi');

  await expectCategory(TAXI, 'suggested');
  expect(searches().map(({ body }) => JSON.parse(body).category_search.query)).toEqual(['taxi']);
  expect(await screen.findByRole('button', { name: 'Choose category: Taxi' })).toBeTruthy();
});

test.each([
  ['an expense', 'expense', DEFAULT_CATEGORY_ID],
  ['a transfer', 'list_payment', DEFAULT_MONEY_TRANSFER_CATEGORY_ID],
] as const)('%s returns to its default after a search without a match', async (_, payload, id) => {
  const { expectCategory } = await openForm({ action: TRAction.Type, payload });
  type('taxi');
  await expectCategory(TAXI, 'suggested');

  type('xyzzy');
  await expectCategory(id, 'auto');
});

test('a description that is typed again without a connection keeps its category', async () => {
  const payload = { categoryId: TAXI, source: 'suggested' } as const;
  const { server, category, untilSearches } = await openForm({
    action: TRAction.Category,
    payload,
  });
  server.faults.push({ path: SEARCH, status: 500, times: 2 });
  type('c', 'ca', 'cab');
  await untilSearches(1);
  // The next search starts a pause later, when the first failure has long been handled.
  type('cab h', 'cab home');
  await untilSearches(2);
  expect(category()).toEqual([TAXI, 'suggested']);
});

test('a slow answer to an earlier description does not replace a newer one', async () => {
  const { server, searches, category, expectCategory, untilSearches } = await openForm();
  server.faults.push({ path: SEARCH, delayMs: 1000 });
  type('taxi');
  await untilSearches(1);
  type('coffee');
  await expectCategory(COFFEE, 'suggested');

  await waitFor(() => expect(searches()[0]?.status).not.toBeNull(), PATIENT);
  expect(category()).toEqual([COFFEE, 'suggested']);
});
