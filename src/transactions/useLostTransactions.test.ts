import { renderHook, waitFor } from '@testing-library/react-native';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { lateDinner, startQueue, taxi } from '@/testing/startQueue';
import { withStore } from '@/testing/withStore';
import { useLostTransactions } from './useLostTransactions';

test('who was removed from a list is told once what could not be added to it', async () => {
  const { server, store, create, change, replay, queue } = await startQueue();
  await create(taxi());
  await change(lateDinner);
  server.members.change('ana-in-trip', { deleted_at: 1 });
  await replay();

  renderHook(useLostTransactions, withStore(store));
  for (const line of ['Taxi: €10.00', 'Late dinner: €10.00']) {
    await waitFor(() => expect(lastAlert().message).toMatch(line));
    pressAlertButton('OK');
  }
  // They stay, in case the user is invited again.
  await waitFor(() => expect(queue()).toMatchObject([{ status: 'error' }, { status: 'error' }]));
});
