import { SignedOutError } from '@/api/errors';
import type { AppThunk } from './types';

/**
 * Resolves to what somebody does outside the app, such as in the window of an identity provider. That
 * can stay open for hours, so this rejects with SignedOutError if the user has changed since.
 */
export const outsideAnswerThunk =
  <Answer>(ask: () => Promise<Answer>): AppThunk<Promise<Answer>> =>
  async (_dispatch, getState, { api }) => {
    const { signIn } = api;
    const { id } = getState().user;
    const answer = ask();
    await answer.catch(() => undefined);
    if (signIn.hasEnded || getState().user.id !== id) throw new SignedOutError();
    return answer;
  };
