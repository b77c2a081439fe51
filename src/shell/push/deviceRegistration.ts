import { isEqual } from 'es-toolkit';
import type { Device, User } from '@/api/records/users';
import { DEFAULT_LANGUAGE_CODE } from '@/localisation/registry';
import { analytics } from '@/platform/analytics';
import { crashlytics } from '@/platform/crashReports';
import { deviceInfo } from '@/platform/deviceInfo';
import { messaging } from '@/platform/push';
import type { PushPermission } from '@/platform/push.web';
import { pushTopics } from '@/platform/pushTopics';
import { localSettingsSelector, updateSettings } from '@/state/slices/localSettings';
import { userSelector } from '@/state/slices/user';
import type { AppThunk } from '@/state/types';

export const mayNotify = (permission: PushPermission) =>
  permission === 'granted' || permission === 'limited';

async function readDevice({ withToken }: { withToken: boolean }): Promise<Device> {
  const [id, fcm_token] = await Promise.all([
    deviceInfo.getId(),
    withToken ? messaging.getToken() : undefined,
  ]);
  return { id, name: deviceInfo.name, ...(fcm_token && { fcm_token }) };
}

/** Tells the server where to send push messages. When that fails, the next sync tries again. */
const registerDeviceThunk =
  (device: Device): AppThunk =>
  async (dispatch, getState, { patchDeviceApi }) => {
    const { id } = getState().user;
    try {
      await patchDeviceApi(device);
    } catch {
      return;
    }
    // Whoever has signed in meanwhile still has to register.
    const isSameUser = getState().user.id === id;
    if (isSameUser) dispatch(updateSettings({ device, buildNumber: deviceInfo.buildNumber }));
  };

/** Each language has a topic of its own. */
const syncTopicsThunk =
  (locale: string, token: string): AppThunk =>
  async (dispatch, getState) => {
    const { topics: subscribed = [], lastTopicsToken } = localSettingsSelector(getState());
    const topics = [`openurl-${locale}`];
    if (token === lastTopicsToken && isEqual(subscribed, topics)) return;

    for (const topic of subscribed) await pushTopics.unsubscribeFromTopic(topic);
    for (const topic of topics) await pushTopics.subscribeToTopic(topic);
    dispatch(updateSettings({ topics, lastTopicsToken: token }));
  };

function identify(user: User) {
  analytics.setUserId(user.id);
  crashlytics.setUserId(user.id);
  analytics.setUserProperty('locale', user.locale);
  analytics.setUserProperty('city', user.city);
}

/** Brings up to date what the server and the services outside know of user and device. */
export const performDeviceSyncThunk = (): AppThunk => async (dispatch, getState) => {
  identify(getState().user);
  const permission = await messaging.getPermission();
  analytics.setUserProperty('push_status', permission);
  const device = await readDevice({ withToken: mayNotify(permission) });

  const { user, isLoggedIn } = userSelector(getState());
  if (!isLoggedIn) return;
  const { device: registered, buildNumber } = localSettingsSelector(getState());
  if (buildNumber !== deviceInfo.buildNumber || !isEqual(device, registered)) {
    dispatch(registerDeviceThunk(device));
  }
  if (device.fcm_token) {
    dispatch(syncTopicsThunk(user.locale || DEFAULT_LANGUAGE_CODE, device.fcm_token));
  }
};

export const disableNotificationsThunk = (): AppThunk => async (dispatch, getState) => {
  if (!userSelector(getState()).isLoggedIn) return;
  try {
    await dispatch(registerDeviceThunk(await readDevice({ withToken: false })));
  } catch {
    // Signing out goes on without it.
  }
};
