import { createContext } from 'react';

/** Called whenever a form is submitted, so that the last attempt's failure toast can be hidden. */
export const FormSubmitContext = createContext<() => void>(() => undefined);
