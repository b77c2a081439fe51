import { createNavigationContainerRef } from '@react-navigation/native';
import type { AppParams } from './screenParams';

/** Navigates from outside the screens. Until the navigation has mounted it is not ready. */
export const navigationRef = createNavigationContainerRef<AppParams>();
