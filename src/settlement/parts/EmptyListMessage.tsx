/*
 * Centres a secondary text in a padded area, for lists that have nothing to show.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';

export const EmptyListMessage = ({ emptyMessage }: { emptyMessage: string }) => (
  <View style={styles.area}>
    <Text color="secondary" lineHeight={22} centered>
      {emptyMessage}
    </Text>
  </View>
);

const styles = StyleSheet.create({ area: { padding: 50 } });
