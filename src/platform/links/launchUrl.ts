import { Linking } from 'react-native';
import type { GetLaunchUrl, StartAgain } from './launchUrl.web';

let hasCrashed = false;

// Waits for the system as long as it takes. By itself the navigation gives up soon.
export const getLaunchUrl: GetLaunchUrl = async () => (hasCrashed ? null : Linking.getInitialURL());

export const startAgain: StartAgain = (draw) => {
  hasCrashed = true;
  draw();
};
