import type { HasNumberPad } from '../numberPad.web';

export const hasNumberPad = jest.fn<boolean, Parameters<HasNumberPad>>(() => true);
