import { Api, type CallOptions } from '../client';
import type { ImageType } from '../entities/enumerations';
import { NotFoundError } from '../errors';
import { orDone } from '../orDone';
import { optional, type Shape } from '../shape';

/** Skips the app-wide error handler, for calls whose caller shows the error itself. */
export const handledByCaller: CallOptions = { onError: undefined };

/**
 * Sends no If-None-Match or If-Modified-Since, for calls that need the body and can't use a 304.
 */
export const unconditional: CallOptions = { etag: false, modifiedSince: false };

/** For finding out what the server has, such as after a failure. */
export const lookUp: CallOptions = { ...handledByCaller, ...unconditional };

/**
 * For a POST or PATCH after which nothing has to be read again, such as a search. All others count as
 * changes, and a read that was under way is repeated.
 */
export const changesNothing: CallOptions = { ...handledByCaller, isChange: false };

/** For an upload that may take its time: on a slow network a picture needs more than usual. */
export const pictureChange: CallOptions = { ...handledByCaller, timeoutInMs: 120_000 };

export const handleGet = async <Result>(
  shape: Shape<Result>,
  path: string,
  options?: CallOptions,
) => (await Api.instance().get(path, options)).read(shape);

export const handlePost = async <Result>(
  shape: Shape<Result>,
  path: string,
  body: object | undefined,
  options?: CallOptions,
) => (await Api.instance().post(path, body, options)).read(shape);

export const handlePut = async <Result>(
  shape: Shape<Result>,
  path: string,
  body: object,
  options?: CallOptions,
) => (await Api.instance().put(path, body, options)).read(shape);

// The response to a PATCH or DELETE may have an empty body.

export const handlePatch = async <Result>(
  shape: Shape<Result>,
  path: string,
  body: object | undefined,
  options?: CallOptions,
) => (await Api.instance().patch(path, body, options)).read(optional(shape));

/**
 * Leaves failures to the caller. `isDeleted` is for records that can still be read after a DELETE: a
 * failed request counts as successful if the record is deleted all the same.
 */
export function handleDelete<Result>(
  shape: Shape<Result>,
  path: string,
  isDeleted?: (record: Result) => boolean,
): Promise<Result | undefined> {
  const request = Api.instance().delete(path, handledByCaller);
  const result = request.then((answer) => answer.read(optional(shape)));
  if (!isDeleted) return result;
  return orDone(result, async (failure) => {
    if (failure instanceof NotFoundError) return undefined;
    const record = await handleGet(shape, path, lookUp);
    return isDeleted(record) && record;
  });
}

export const handleImage = (type: ImageType, id: string, options?: CallOptions) =>
  Api.instance().image(type, id, options);

/** An image file on the device. */
export type Picture = [filename: string, mime: string, path: string];
