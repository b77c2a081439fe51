import { createNavigationContainerRef } from '@react-navigation/native';
import type { AppParams } from './screenParams';

/** For navigating from outside screens. Not ready until the navigation container has mounted. */
export const navigationRef = createNavigationContainerRef<AppParams>();
