/** The addresses of a picture, one for each size. */
export type ImageSizes = {
  original: string | null;
  large: string | null;
  medium: string | null;
  small: string | null;
};

/** What a picture upload answers with and records carry; null, or four nulls, is no picture. */
export type ImageContainer = {
  image: ImageSizes | null;
};

export type Avatar = {
  image: ImageSizes | null;
  initials: string | null;
  user_id: string | null;
};
