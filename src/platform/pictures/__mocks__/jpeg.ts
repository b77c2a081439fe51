import type { SaveAsJpeg } from '../jpeg.web';

/** The picture stays as it is. */
export const saveAsJpeg = jest.fn<Promise<string>, Parameters<SaveAsJpeg>>(async (uri) => uri);
