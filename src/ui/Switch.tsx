/*
 * Draws the platform's switch, 51 wide and 32 high by default.
 */
import { Switch as PlatformSwitch } from 'react-native';
import type { SwitchProps } from './Switch.web';

export const Switch = (props: SwitchProps) => (
  <PlatformSwitch style={{ width: 51, height: 32 }} {...props} />
);
