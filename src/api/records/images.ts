/** The URLs of an image, one per size. */
export type ImageSizes = {
  original: string | null;
  large: string | null;
  medium: string | null;
  small: string | null;
};

/** Returned by an image upload and part of records. Null, or all sizes null, means no image. */
export type ImageContainer = {
  image: ImageSizes | null;
};

export type Avatar = {
  image: ImageSizes | null;
  initials: string | null;
  user_id: string | null;
};
