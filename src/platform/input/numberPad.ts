import type { HasNumberPad } from './numberPad.web';

export const hasNumberPad: HasNumberPad = () => true;
