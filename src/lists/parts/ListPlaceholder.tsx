import { StyleSheet, View } from 'react-native';
import { ListTimeout } from '@/ui/ListTimeout';
import { Spinner } from '@/ui/Spinner';

type ListPlaceholderProps = { hasFailed: boolean; onFetchAgain: () => void };

/** Stands in for data that the server has never sent: a spinner, or a retry panel. */
export const ListPlaceholder = ({ hasFailed, onFetchAgain }: ListPlaceholderProps) => (
  <View style={styles.panel}>
    <ListTimeout hasNetworkError={hasFailed} onFetchAgain={onFetchAgain}>
      <Spinner />
    </ListTimeout>
  </View>
);

const styles = StyleSheet.create({ panel: { paddingVertical: 40 } });
