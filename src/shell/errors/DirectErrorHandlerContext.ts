import { createContext, useContext } from 'react';

type DirectErrorHandlerServices = {
  /** Shows a toast about a failure. */
  showNotification: (text: string) => unknown;
  showAlert: (text: string) => unknown;
  /** Signs out on this device, without telling the server. */
  logout: () => unknown;
};

/** What the error handlers need. The root of the app fills it in. */
export const DirectErrorHandlerContext = createContext<DirectErrorHandlerServices>({
  showNotification: () => undefined,
  showAlert: () => undefined,
  logout: () => undefined,
});

export const useDirectErrorHandlerContext = () => useContext(DirectErrorHandlerContext);
