import { createContext } from 'react';

/** Called when the user starts an action, so that the failure toast of the last attempt can go. */
export const ActionStartContext = createContext<() => void>(() => undefined);
