import { Switch as PlatformSwitch, StyleSheet } from 'react-native';
import type { SwitchProps } from './Switch.web';

export const Switch = (props: SwitchProps) => <PlatformSwitch style={styles.size} {...props} />;

const styles = StyleSheet.create({ size: { width: 51, height: 32 } });
