import { clamp } from 'es-toolkit/math';

type Size = { width: number; height: number };
/** The crop rectangle. */
export type Frame = Size & { x: number; y: number };
/** The corner by which a frame is dragged. */
export type Corner = { isRight: boolean; isBottom: boolean };

const MIN_SIDE = 48;
const CORNER_REACH = 32;
const MAX_PIXELS = 1500;

/** Scales a size to fit inside `room`, keeping its aspect ratio. */
export function fitInto({ width, height }: Size, room: Size): Size {
  const scale = Math.min(room.width / width, room.height / height);
  return { width: width * scale, height: height * scale };
}

export function largestFrame(picture: Size, isSquare: boolean): Frame {
  const side = Math.min(picture.width, picture.height);
  const { width, height } = isSquare ? { width: side, height: side } : picture;
  return { x: (picture.width - width) / 2, y: (picture.height - height) / 2, width, height };
}

export function cornerAt({ x, y, width, height }: Frame, touchX: number, touchY: number) {
  const isRight = touchX > x + width / 2;
  const isBottom = touchY > y + height / 2;
  const distance = Math.hypot(
    touchX - (isRight ? x + width : x),
    touchY - (isBottom ? y + height : y),
  );
  return distance <= CORNER_REACH ? { isRight, isBottom } : undefined;
}

/** Moves the whole frame, which stays inside the picture. */
export const moveFrame = (frame: Frame, byX: number, byY: number, picture: Size): Frame => ({
  ...frame,
  x: clamp(frame.x + byX, 0, picture.width - frame.width),
  y: clamp(frame.y + byY, 0, picture.height - frame.height),
});

/** Moves one corner. The opposite corner stays fixed. */
export function resizeFrame(
  frame: Frame,
  { isRight, isBottom }: Corner,
  byX: number,
  byY: number,
  picture: Size,
  isSquare: boolean,
): Frame {
  const right = frame.x + frame.width;
  const bottom = frame.y + frame.height;
  const room = {
    width: isRight ? picture.width - frame.x : right,
    height: isBottom ? picture.height - frame.y : bottom,
  };
  const growth = { width: isRight ? byX : -byX, height: isBottom ? byY : -byY };

  const side = (wanted: number, most: number) => clamp(wanted, Math.min(MIN_SIDE, most), most);
  let width = side(frame.width + growth.width, room.width);
  let height = side(frame.height + growth.height, room.height);
  if (isSquare) {
    const wanted = frame.width + (growth.width + growth.height) / 2;
    width = side(wanted, Math.min(room.width, room.height));
    height = width;
  }
  return {
    x: isRight ? frame.x : right - width,
    y: isBottom ? frame.y : bottom - height,
    width,
    height,
  };
}

/** Converts a frame on the displayed picture to an area in source pixels and an output size. */
export function toPixels(frame: Frame, shown: Size, picture: Size, isSquare: boolean) {
  const scale = picture.width / shown.width;
  const x = Math.floor(frame.x * scale);
  const y = Math.floor(frame.y * scale);
  // Phones reject a crop area that exceeds the picture by even one pixel.
  const width = clamp(Math.round(frame.width * scale), 1, picture.width - x);
  const height = clamp(Math.round(frame.height * scale), 1, picture.height - y);
  const area = { x, y, width, height };
  if (isSquare) return { area, size: { width: MAX_PIXELS, height: MAX_PIXELS } };

  const reduction = Math.min(1, MAX_PIXELS / Math.max(width, height));
  const reduce = (pixels: number) => Math.max(1, Math.round(pixels * reduction));
  return { area, size: { width: reduce(width), height: reduce(height) } };
}
