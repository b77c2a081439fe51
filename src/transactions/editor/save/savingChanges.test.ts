import { makeListPayment } from '@server/store/records';
import type { ListItemContainer } from '@/api/records/listItems';
import { isOnline } from '@/platform/device/connectivity';
import { getListItem } from '@/state/transactions/listItemRecords';
import { fields, startQueue, trip } from '@/testing/startQueue';
import { saveChangeThunk } from './saveThunks';

describe.each(['unpaid', 'marked'] as const)('a transfer that is %s', (state) => {
  test.each([
    ['online', true],
    ['offline', false],
  ])('stays so when it is edited %s', async (_, online) => {
    const { server, store, fetchItems, shown, replay } = await startQueue();
    const people = { payer_id: 'ana-in-trip', beneficiary_id: 'ben' };
    server.listPayments.put(makeListPayment({ id: 'cash', list_id: trip.id, state, ...people }));
    await fetchItems();

    jest.mocked(isOnline).mockResolvedValueOnce(online);
    const request = { ...fields('cash', 'Coins'), ...people, type: 'list_payment' } as const;
    await store.dispatch(saveChangeThunk(request, undefined));
    const transfer = getListItem(shown('cash') as ListItemContainer);
    expect(transfer).toMatchObject({ name: 'Coins', state });

    await replay();
    expect(server.listPayments.get('cash')).toMatchObject({ name: 'Coins', state });
  });
});
