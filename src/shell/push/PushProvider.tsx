import { createContext, type PropsWithChildren, useContext } from 'react';

type PushOperations = {
  /** Asks the user, unless they have allowed notifications already. */
  requestNotificationPermissions: () => Promise<void>;
  /** Tells the server to send nothing to this device any more. Never fails. */
  disableNotifications: () => Promise<void>;
};

const NONE: PushOperations = {
  requestNotificationPermissions: async () => undefined,
  disableNotifications: async () => undefined,
};

const FirebaseContext = createContext<PushOperations>(NONE);

export const useFirebase = () => useContext(FirebaseContext);

export function FirebaseProvider({ children }: PropsWithChildren) {
  return <FirebaseContext value={NONE}>{children}</FirebaseContext>;
}
