import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { Fab } from '@/ui/controls/Fab';
import { useTheme } from '@/ui/theme/useTheme';

/** The floating button that opens the editor for a new transaction. */
export function ListFab({ listId }: { listId: string }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { background, foreground } = useTheme().colors.action.secondary;
  const { bottom } = useSafeAreaInsets();
  return (
    <Fab
      aria-label={t('web.titles.add_transaction')}
      testID={tId('list-transaction-button')}
      icon="add"
      size={50}
      iconSize={20}
      color={background}
      tintColor={foreground}
      shadow
      onPress={() => navigation.navigate('Transaction', { screen: 'CreateTransaction', listId })}
      style={[styles.button, { bottom: bottom + 10 }]}
    />
  );
}

const styles = StyleSheet.create({ button: { position: 'absolute', end: 16 } });
