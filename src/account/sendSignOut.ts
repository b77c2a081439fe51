import type { Api } from '@/api/client';
import { logout } from '@/api/endpoints/users';
import { reportUnexpected } from '@/api/reportUnexpected';
import { whenClosing } from '@/platform/lifecycle/closing';
import { unregisterPushToken } from '@/shell/push/deviceRegistration';

/** Tells the server that this device has signed out of a session. Never rejects. */
export async function sendSignOut(session: Api) {
  // In this order, because the device can be changed only while the session lasts. When the page
  // closes, the rest is sent without waiting for an answer.
  const requests = [
    () => unregisterPushToken(session),
    () => logout(session),
    async () => session.isAuthAvailable && session.auth.revokeToken(),
  ];
  const closing = whenClosing();
  for (const send of requests) await Promise.race([send().catch(reportUnexpected), closing]);
}
