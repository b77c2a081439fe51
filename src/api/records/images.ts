import { orNull, record, recordOrEmpty, type TypeOf, text } from '../shape';

/** The URLs of an image, one per size. */
export type ImageSizes = TypeOf<typeof imageSizesShape>;
const imageSizesShape = record({
  original: orNull(text),
  large: orNull(text),
  medium: orNull(text),
  small: orNull(text),
});

/** Returned by an image upload and part of records. Null, or all sizes null, means no image. */
export type ImageContainer = TypeOf<typeof imageContainerShape>;
export const imageContainerShape = recordOrEmpty({ image: orNull(imageSizesShape) });

export type Avatar = TypeOf<typeof avatarShape>;
export const avatarShape = recordOrEmpty({
  image: orNull(imageSizesShape),
  initials: orNull(text),
  user_id: orNull(text),
});
