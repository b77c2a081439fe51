import { createContext, use } from 'react';

type DirectErrorHandlerServices = {
  /** Shows an error toast. */
  showNotification: (text: string) => unknown;
  showAlert: (text: string) => unknown;
  /** Signs out on this device, without telling the server. */
  logout: () => unknown;
};

const UninitializedWarning = async () => {};

/** The services that the error handlers use, provided by the app's root. */
export const DirectErrorHandlerContext = createContext<DirectErrorHandlerServices>({
  showNotification: UninitializedWarning,
  showAlert: UninitializedWarning,
  logout: UninitializedWarning,
});

export const useDirectErrorHandlerContext = () => use(DirectErrorHandlerContext);
