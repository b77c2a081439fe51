import { makeUser } from '@server/store/records';
import { SignedOutError } from '@/api/errors';
import { resetStoreThunk } from './logout';
import { outsideAnswerThunk } from './outsideAnswerThunk';
import { updateUser } from './slices/user';
import { makeStore } from './store';
import type { AppDispatch } from './types';

const ana = makeUser();
const ben = makeUser();

const signOut = (dispatch: AppDispatch) => dispatch(resetStoreThunk());
const signInBen = (dispatch: AppDispatch) => dispatch(updateUser(ben));

test.each<[string, typeof ana | null, ((dispatch: AppDispatch) => void)[], string]>([
  ['of the same user', ana, [], 'answer'],
  ['of nobody, who then signs in with it', null, [], 'answer'],
  ['of a user who has signed out', ana, [signOut], 'dropped'],
  [
    'of a user who has signed out and in again',
    ana,
    [signOut, (to) => to(updateUser(ana))],
    'dropped',
  ],
  ['of nobody, after somebody has signed in', null, [signInBen], 'dropped'],
  ['of nobody, after somebody was signed in', null, [signInBen, signOut], 'dropped'],
])('an answer from outside the app %s', async (_, user, changes, expected) => {
  const { dispatch } = makeStore({ persist: false });
  if (user) dispatch(updateUser(user));
  const answer = dispatch(
    outsideAnswerThunk(async () => {
      for (const change of changes) change(dispatch);
      return 'answer';
    }),
  );
  if (expected === 'answer') expect(await answer).toBe('answer');
  else await expect(answer).rejects.toThrow(SignedOutError);
});
