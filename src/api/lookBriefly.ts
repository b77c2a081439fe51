import { delay } from 'es-toolkit/promise';
import { reportUnexpected } from './reportUnexpected';

const LONGEST_LOOK_IN_MS = 5000;

/** For a look at what a press has done: its user is waiting. Finds nothing if it fails or takes longer. */
export const lookBriefly = <Found>(look: Promise<Found>) =>
  Promise.race([look, delay(LONGEST_LOOK_IN_MS)]).catch(reportUnexpected);
