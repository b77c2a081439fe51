import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { AddFab } from '@/ui/controls/AddFab';

/** The floating button that opens the editor for a new transaction. */
export function ListFab({ listId }: { listId: string }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  return (
    <AddFab
      aria-label={t('web.titles.add_transaction')}
      testID={tId('list-transaction-button')}
      onPress={() => navigation.navigate('Transaction', { screen: 'CreateTransaction', listId })}
      bottom={bottom + 10}
    />
  );
}
