import type { SaveAsJpeg } from '../jpeg.web';

/** Returns the URI unchanged. */
export const saveAsJpeg = jest.fn<Promise<string>, Parameters<SaveAsJpeg>>(async (uri) => uri);
