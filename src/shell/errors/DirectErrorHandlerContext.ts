import { createContext, use } from 'react';

type DirectErrorHandlerServices = {
  /** Shows a toast about a failure. */
  showNotification: (text: string) => unknown;
  showAlert: (text: string) => unknown;
  /** Signs out on this device, without telling the server. */
  logout: () => unknown;
};

const UninitializedWarning = async () => {};

/** What the error handlers need. The root of the app fills it in. */
export const DirectErrorHandlerContext = createContext<DirectErrorHandlerServices>({
  showNotification: UninitializedWarning,
  showAlert: UninitializedWarning,
  logout: UninitializedWarning,
});

export const useDirectErrorHandlerContext = () => use(DirectErrorHandlerContext);
