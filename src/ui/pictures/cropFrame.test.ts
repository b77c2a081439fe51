import { cornerAt, fitInto, largestFrame, moveFrame, resizeFrame, toPixels } from './cropFrame';

const wide = { width: 300, height: 200 };
const frame = { x: 100, y: 50, width: 100, height: 100 };
const topLeft = { isRight: false, isBottom: false };
const bottomRight = { isRight: true, isBottom: true };

test('fitInto scales a picture up or down to fit without cropping', () => {
  expect(fitInto({ width: 3000, height: 2000 }, { width: 300, height: 600 })).toEqual(wide);
  expect(fitInto({ width: 30, height: 20 }, { width: 600, height: 200 })).toEqual(wide);
});

test.each([
  ['the whole picture', false, { x: 0, y: 0, width: 300, height: 200 }],
  ['the centred square', true, { x: 50, y: 0, width: 200, height: 200 }],
])('the initial frame covers %s', (_, isSquare, expected) => {
  expect(largestFrame(wide, isSquare)).toEqual(expected);
});

test.each([
  ['near the top left corner', 90, 60, topLeft],
  ['on the bottom right corner', 200, 150, bottomRight],
  ['in the middle', 150, 100, undefined],
])('cornerAt for a touch %s', (_, x, y, corner) => {
  expect(cornerAt(frame, x, y)).toEqual(corner);
});

test('a moved frame stops at the edge of the picture', () => {
  expect(moveFrame(frame, 20, -10, wide)).toEqual({ ...frame, x: 120, y: 40 });
  expect(moveFrame(frame, 500, -500, wide)).toEqual({ ...frame, x: 200, y: 0 });
});

test.each([
  ['grows freely', bottomRight, 30, 10, false, { x: 100, y: 50, width: 130, height: 110 }],
  [
    'keeps the opposite corner fixed',
    topLeft,
    20,
    -10,
    false,
    { x: 120, y: 40, width: 80, height: 110 },
  ],
  ['stops at the edge', bottomRight, 999, 999, false, { x: 100, y: 50, width: 200, height: 150 }],
  ['keeps a minimum size', topLeft, 999, 999, false, { x: 152, y: 102, width: 48, height: 48 }],
  ['stays a square', bottomRight, 30, 10, true, { x: 100, y: 50, width: 120, height: 120 }],
  [
    'stays a square at the edge',
    topLeft,
    -999,
    -999,
    true,
    { x: 50, y: 0, width: 150, height: 150 },
  ],
])('a resized frame %s', (_, corner, byX, byY, isSquare, expected) => {
  expect(resizeFrame(frame, corner, byX, byY, wide, isSquare)).toEqual(expected);
});

test.each([
  ['a large picture is scaled down', { width: 6000, height: 4000 }, false, 1500],
  ['a small picture keeps its size', { width: 600, height: 400 }, false, 200],
  ['a square crop is always scaled to the same size', { width: 600, height: 400 }, true, 1500],
])('%s', (_, picture, isSquare, side) => {
  const scale = picture.width / wide.width;
  expect(toPixels(frame, wide, picture, isSquare)).toEqual({
    area: { x: 100 * scale, y: 50 * scale, width: 100 * scale, height: 100 * scale },
    size: { width: side, height: side },
  });
});

test('the crop area stays inside the picture despite rounding', () => {
  const picture = { width: 1001, height: 667 };
  const shown = fitInto(picture, { width: 333, height: 500 });
  const { area } = toPixels(moveFrame(frame, 999, 999, shown), shown, picture, false);
  expect(area.x + area.width).toBeLessThanOrEqual(picture.width);
  expect(area.y + area.height).toBeLessThanOrEqual(picture.height);
});
