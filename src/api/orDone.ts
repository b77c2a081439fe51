import { isOnline } from '@/platform/device/connectivity';
import { Api } from './client';
import { SignedOutError } from './errors';
import { lookBriefly } from './lookBriefly';

/**
 * For a change that the server may have made although its request fails: the response can be lost, and a
 * browser then repeats the request by itself, which is refused because there is nothing left to do.
 * Before a failure counts, `findDone` looks for the result, and returns nothing if there is none.
 * That can end long after the press, so it must not undo what somebody has corrected since.
 */
export async function orDone<Result>(
  request: Promise<Result>,
  findDone: (failure: unknown) => Promise<Result | false | undefined>,
): Promise<Result> {
  const { signIn } = Api.instance();
  try {
    return await request;
  } catch (failure) {
    const look = async () => (await isOnline()) && findDone(failure);
    const done = !signIn.hasEnded && (await lookBriefly(look()));
    if (signIn.hasEnded) throw new SignedOutError();
    if (!done) throw failure;
    return done;
  }
}
