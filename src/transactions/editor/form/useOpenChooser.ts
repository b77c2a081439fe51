import { useNavigation, useRoute } from '@react-navigation/native';
import { Keyboard } from 'react-native';
import type {
  InnerScreenProps,
  TransactionEditor,
  TransactionParams,
} from '@/shell/routing/screenParams';
import { useListTransaction } from '../state/ListTransactionProvider';

export type EditorScreenProps = InnerScreenProps<TransactionParams, TransactionEditor>;

/** Opens the choosers with the current values. They return their pick in this screen's params. */
export function useOpenChooser() {
  const { navigate } = useNavigation<EditorScreenProps['navigation']>();
  const { name: backRoute } = useRoute<EditorScreenProps['route']>();
  const { listId, getScaffold } = useListTransaction();

  return (chooser: 'category' | 'currency' | 'date' | 'payer' | 'receiver') => {
    // A field that keeps the focus would not follow what the pick changes.
    Keyboard.dismiss();
    const { transaction, sourceCurrency } = getScaffold();
    const { category_id: categoryId, payer_id, receiver_id } = transaction ?? {};
    switch (chooser) {
      case 'category':
        return navigate('ChooseTransactionCategory', { backRoute, categoryId });
      case 'currency':
        return navigate('ChooseTransactionCurrency', {
          backRoute,
          currency: sourceCurrency.iso_code,
        });
      case 'date':
        return navigate('ChooseTransactionDate', { backRoute });
      case 'payer':
        return navigate('ChooseTransactionPayer', { backRoute, listId, paidById: payer_id });
      case 'receiver':
        return navigate('ChooseTransactionReceiver', {
          backRoute,
          listId,
          receivedById: receiver_id,
        });
    }
  };
}
