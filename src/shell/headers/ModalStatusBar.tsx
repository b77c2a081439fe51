import { Platform, StatusBar } from 'react-native';

/** A light status bar on iOS, which shows a modal as a sheet in front of a black background. */
export const ModalStatusBar = () =>
  Platform.OS === 'ios' && <StatusBar barStyle="light-content" animated />;
