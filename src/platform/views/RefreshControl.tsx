import { RefreshControl as PlatformRefreshControl } from 'react-native';
import type { RefreshControlComponent } from './RefreshControl.web';

export const RefreshControl: RefreshControlComponent = PlatformRefreshControl;
