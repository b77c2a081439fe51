export type LoadQRReader = () => Promise<void>;

/**
 * In a browser without a code reader, expo-camera uses this library. By itself that would fetch its
 * WebAssembly from a public CDN, so it is started here first, with the app's own copy.
 */
export const loadQRReader: LoadQRReader = async () => {
  if ('BarcodeDetector' in globalThis) return;
  const { prepareZXingModule } = await import('barcode-detector');
  await prepareZXingModule({ overrides: OWN_COPY, fireImmediately: true });
};

// Must be the version that barcode-detector depends on; package.json pins both.
const OWN_COPY = { locateFile: () => require('zxing-wasm/reader/zxing_reader.wasm') };
