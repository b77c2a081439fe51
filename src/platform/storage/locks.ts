import { inTurn } from './inTurn';
import type { WithLock } from './locks.web';

export const withLock: WithLock = inTurn;
