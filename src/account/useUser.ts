import { useState } from 'react';
import { useApi } from '@/api/ApiProvider';
import { apiCalls } from '@/api/apiCalls';
import type { ProfileChanges } from '@/api/endpoints/users';
import type { OAuthAssertion, User } from '@/api/records/users';
import { ErrorLogger } from '@/platform/services/crashReports';
import { useAppDispatch } from '@/state/hooks';
import { useStore } from '@/state/useStore';
import { sendSignOut } from './sendSignOut';
import {
  askForUserThunk,
  changeProfileThunk,
  getUserThunk,
  signInWithAssertionThunk,
  signInWithPasswordThunk,
  storeUserThunk,
} from './thunks';

type Choice = 'true' | 'false';

/**
 * Signs in and out, and updates the account. `isLoading` covers only this hook's own requests. A
 * confirmed user is stored and so signed in; an unconfirmed one is only returned to the caller.
 */
export function useUser() {
  const api = useApi();
  const dispatch = useAppDispatch();
  const { resetStore } = useStore();
  const [isLoading, setIsLoading] = useState(false);

  async function busy<Result>(work: Promise<Result>) {
    setIsLoading(true);
    return work.finally(() => setIsLoading(false));
  }

  /** Signs out on this device at once, however slow the network is, and then tells the server. */
  async function endSession({ remote }: { remote: boolean }) {
    const session = await api.leaveSession();
    resetStore();
    ErrorLogger.setUser();
    const sending = remote && sendSignOut(session);
    // Without a token the session is a cookie, which only the server's answer ends.
    if (!api.isAuthAvailable) await sending;
    return true;
  }

  return {
    isLoading,
    getUser: () => dispatch(getUserThunk()),
    oauthAccounts: () => busy(apiCalls.oauthAccounts()),
    updateStoreUser: (user: User) => dispatch(storeUserThunk(user)),
    updateUser: (changes: ProfileChanges & { id: string }) =>
      busy(dispatch(changeProfileThunk(changes))),
    /** The new email address takes effect once it is confirmed. */
    updateEmail: (userId: string, password: string, newEmail: string) => {
      const email = newEmail.trim().toLowerCase();
      const changes = { old_password: password, password, email };
      return busy(dispatch(askForUserThunk((calls) => calls.updateAccount(userId, changes))));
    },
    // A new user has no token yet, so they are not stored, even if an invitation has confirmed them.
    createUser: (...account: Parameters<typeof apiCalls.createUser>) =>
      busy(apiCalls.createUser(...account)),
    createUserWithInvitation: (...account: Parameters<typeof apiCalls.createUserWithInvitation>) =>
      busy(apiCalls.createUserWithInvitation(...account)),
    loginWithPassword: (email: string, password: string) =>
      busy(dispatch(signInWithPasswordThunk(email, password))),
    loginWithAssertion: (assertion: OAuthAssertion) =>
      busy(dispatch(signInWithAssertionThunk({ ...assertion, register: 'false' }))),
    registerWithAssertion: (assertion: OAuthAssertion & { subscribed_for_updates?: Choice }) =>
      busy(
        dispatch(
          signInWithAssertionThunk({
            subscribed_for_updates: 'true',
            ...assertion,
            register: 'true',
          }),
        ),
      ),
    logoutUser: (remote: boolean) => busy(endSession({ remote })),
  };
}
