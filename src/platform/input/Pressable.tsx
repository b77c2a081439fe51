import type { PressDelay, WithoutTimer } from './Pressable.web';

export { Pressable } from 'react-native';
export const WITHOUT_TIMER: WithoutTimer = {};
export const PRESS_DELAY: PressDelay = {};
