import { Api, type CallOptions } from '../client';
import type { ImageType } from '../entities/enumerations';

/** For calls whose failures the caller shows by itself, instead of the app-wide error handler. */
export const handledByCaller: CallOptions = { onError: undefined };

/** For calls that need the record itself, not the news that it hasn't changed. */
export const unconditional: CallOptions = { etag: false, modifiedSince: false };

export const handleGet = async <Result>(path: string, options?: CallOptions): Promise<Result> =>
  (await Api.instance().get(path, options)).json();

export const handlePost = async <Result>(
  path: string,
  body: object,
  options?: CallOptions,
): Promise<Result> => (await Api.instance().post(path, body, options)).json();

export const handlePut = async <Result>(
  path: string,
  body: object,
  options?: CallOptions,
): Promise<Result> => (await Api.instance().put(path, body, options)).json();

// A change or a removal may be answered with an empty body.

export const handlePatch = async <Result>(
  path: string,
  body: object,
  options?: CallOptions,
): Promise<Result | undefined> =>
  (await Api.instance().patch(path, body, options)).json().catch(() => undefined);

export const handleDelete = async <Result>(
  path: string,
  options?: CallOptions,
): Promise<Result | undefined> =>
  (await Api.instance().delete(path, options)).json().catch(() => undefined);

export const handleImage = (type: ImageType, id: string) => Api.instance().image(type, id);

/** The file name, type and place of a picture on the device. */
export type Picture = [filename: string, mime: string, path: string];
