import { useNavigationState } from '@react-navigation/native';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import type { RootState } from '@/state/types';

type ItemParams = { expenseId?: string; incomeId?: string; listPaymentId?: string };
type InnerParams = ItemParams & { listId?: string };

export const itemIdOf = ({ expenseId, incomeId, listPaymentId }: ItemParams) =>
  expenseId ?? incomeId ?? listPaymentId ?? '';

const listOfItem = ({ listItems }: RootState, itemId: string) =>
  Object.entries(listItems.data).find(
    ([, { unsettled, settled }]) => unsettled[itemId] ?? settled[itemId],
  )?.[0];

/** The navigator's list. A link names only the inner screen, so its params count too. */
export function useTransactionListId({ key, params }: ScreenProps<'Transaction'>['route']) {
  // A link that starts the app arrives as navigation state, a later one as nested params.
  const firstParams = useNavigationState(
    ({ routes }) => routes.find((route) => route.key === key)?.state?.routes[0]?.params,
  );
  const inner: InnerParams = params?.params ?? firstParams ?? {};
  return useAppSelector(
    (state) => params?.listId ?? inner.listId ?? listOfItem(state, itemIdOf(inner)) ?? '',
  );
}
