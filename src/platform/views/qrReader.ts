import type { LoadQRReader } from './qrReader.web';

/** Phones have their reader built in. */
export const loadQRReader: LoadQRReader = async () => {};
