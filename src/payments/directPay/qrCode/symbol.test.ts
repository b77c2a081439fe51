import { readFileSync } from 'node:fs';
import { TextDecoder } from 'node:util';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { createQRCode, transformMatrixPaths } from './symbol';

test.each([
  ['two runs', [1, 1, 0, 1, 0], 'M0 5 L20 5 M30 5 L40 5 '],
  ['a dark last module', [0, 0, 0, 0, 1], 'M40 5 L50 5 '],
  ['no dark module', [0, 0, 0, 0, 0], ''],
])('the path of a row with %s', (_, row, path) => {
  expect(transformMatrixPaths([row], 10)).toEqual({ cellSize: 10, path });
});

const SIZE = 250;
const MARGIN = 10;
const SIDE = SIZE + 2 * MARGIN;
const LOGO_RADIUS = 24;

/** Strokes the path as SVG would, and leaves the logo's disc blank. */
function paint({ cellSize, path }: ReturnType<typeof transformMatrixPaths>) {
  const data = new Uint8ClampedArray(SIDE * SIDE * 4).fill(255);
  for (const match of path.matchAll(/M(\S+) (\S+) L(\S+) /g)) {
    const [left = 0, middle = 0, right = 0] = match.slice(1).map((text) => Number(text) + MARGIN);
    for (let y = Math.round(middle - cellSize / 2); y < Math.round(middle + cellSize / 2); y++) {
      for (let x = Math.round(left); x < Math.round(right); x++) {
        const pixel = (y * SIDE + x) * 4;
        if (Math.hypot(x - SIDE / 2, y - SIDE / 2) > LOGO_RADIUS) data.fill(0, pixel, pixel + 3);
      }
    }
  }
  return { data, width: SIDE, height: SIDE, colorSpace: 'srgb' } as const;
}

test('an independent decoder reads the drawn code, in spite of the logo', async () => {
  // Expo's own TextDecoder lacks UTF-16, which the decoder needs.
  Object.assign(globalThis, { TextDecoder });
  const wasm = readFileSync(require.resolve('zxing-wasm/reader/zxing_reader.wasm'));
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } });

  // Each text has its own mask pattern, and the longer ones a larger symbol.
  for (let length = 1; length <= 60; length++) {
    const id = '3f9c1e7a-52b4-4d08-a6c3-'.repeat(3).slice(0, length);
    const text = `https://app.zelvanto.example/qr/pay/user/${id}?created_at=${1714737600 + length}`;
    const codes = await readBarcodes(paint(transformMatrixPaths(createQRCode(text), SIZE)));
    expect(codes).toMatchObject([{ text, ecLevel: 'M', isMirrored: false }]);
  }
});
