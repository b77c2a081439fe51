/*
 * Centres a Spinner in the space it is given; a caller's style is applied last and wins.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Spinner } from './Spinner';

export const Loader = ({ style, ...props }: ViewProps) => (
  <View style={[styles.centre, style]} {...props}>
    <Spinner />
  </View>
);

const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
