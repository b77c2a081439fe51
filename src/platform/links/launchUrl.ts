import { Linking } from 'react-native';
import type { GetLaunchUrl, StartAgain } from './launchUrl.web';

let hasCrashed = false;

// Has no timeout, unlike React Navigation's default `getInitialURL`, which gives up quickly.
export const getLaunchUrl: GetLaunchUrl = async () => (hasCrashed ? null : Linking.getInitialURL());

export const startAgain: StartAgain = (draw) => {
  hasCrashed = true;
  draw();
};
