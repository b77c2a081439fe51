import { isEqual } from 'es-toolkit/predicate';
import type { Api } from '@/api/client';
import { patchDeviceApi } from '@/api/endpoints/devices';
import type { Device } from '@/api/records/users';
import { reportUnexpected } from '@/api/reportUnexpected';
import { DEFAULT_LANGUAGE_CODE } from '@/localisation/registry';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { analytics } from '@/platform/services/analytics';
import { crashlytics } from '@/platform/services/crashReports';
import { messaging } from '@/platform/services/push';
import { withLock } from '@/platform/storage/locks';
import { localSettingsSelector, updateSettings } from '@/state/slices/localSettings';
import { isLoggedInSelector } from '@/state/slices/user';
import type { AppThunk } from '@/state/types';

/** The device data that was last sent (old) and the current data (new). */
type DeviceSync = {
  oldDevice?: Device;
  newDevice: Device;
  oldBuildNumber?: string;
  newBuildNumber: string;
  topics?: string[];
  lastTopicsToken?: string;
  locale: string;
};

const performDeviceSyncThunk =
  (withToken: boolean): AppThunk<Promise<DeviceSync>> =>
  async (_dispatch, getState) => {
    const [id, fcm_token] = await Promise.all([
      deviceInfo.getId(),
      withToken ? messaging.getToken() : undefined,
    ]);
    const { device, buildNumber, topics, lastTopicsToken } = localSettingsSelector(getState());
    return {
      oldDevice: device,
      newDevice: { id, name: deviceInfo.name, ...(fcm_token && { fcm_token }) },
      oldBuildNumber: buildNumber,
      newBuildNumber: deviceInfo.buildNumber,
      topics,
      lastTopicsToken,
      locale: getState().user.locale || DEFAULT_LANGUAGE_CODE,
    };
  };

/** One request at a time: a late one for the last user would take the device from the next. */
const changeDevice = (send: () => Promise<unknown>) => withLock('device', send);

/** Registers the device and its push token. On failure, the next sync retries. */
const registerDeviceThunk =
  (device: Device, buildNumber: string): AppThunk =>
  async (dispatch, getState, calls) => {
    const { id } = getState().user;
    try {
      await changeDevice(() => calls.patchDeviceApi(device));
    } catch (error) {
      reportUnexpected(error);
      return;
    }
    // If another user signed in meanwhile, don't mark the device as registered for them.
    const isSameUser = getState().user.id === id;
    if (isSameUser) dispatch(updateSettings({ device, buildNumber }));
  };

const getLocaleBasedTopics = (locale: string) => [`openurl-${locale}`];

const syncTopicsThunk =
  ({ locale, topics: oldTopics = [], lastTopicsToken, newDevice }: DeviceSync): AppThunk =>
  async (dispatch) => {
    const { fcm_token } = newDevice;
    const topics = getLocaleBasedTopics(locale);
    if (!fcm_token || (fcm_token === lastTopicsToken && isEqual(oldTopics, topics))) return;

    // Not every device supports topics.
    const ignoreFailure = () => undefined;
    for (const topic of oldTopics) await messaging.unsubscribeFromTopic(topic).catch(ignoreFailure);
    for (const topic of topics) await messaging.subscribeToTopic(topic).catch(ignoreFailure);
    dispatch(updateSettings({ topics, lastTopicsToken: fcm_token }));
  };

/** Updates this device's registration on the server and its push topic subscriptions. */
export const syncDeviceThunk = (): AppThunk => async (dispatch, getState) => {
  analytics.setUserProperty('push_status', await messaging.getPermission());
  // After a sign-out without a connection the server still sends the account's messages to this phone.
  if (!isLoggedInSelector(getState())) return messaging.stop();

  const mayNotify = (await messaging.hasPermission()) > 0;
  const sync = await dispatch(performDeviceSyncThunk(mayNotify));
  const { oldDevice, newDevice, oldBuildNumber, newBuildNumber } = sync;
  if (newBuildNumber !== oldBuildNumber || !isEqual(newDevice, oldDevice)) {
    dispatch(registerDeviceThunk(newDevice, newBuildNumber));
  }
  dispatch(syncTopicsThunk(sync));
};

/** Sets the current user in analytics and crash reporting. */
export const identifyUserThunk = (): AppThunk<void> => (_dispatch, getState) => {
  const { id, locale, city } = getState().user;
  analytics.setUserId(id);
  crashlytics.setUserId(id);
  analytics.setUserProperty('locale', locale);
  analytics.setUserProperty('city', city);
};

/** Registers the device without its push token, for the user of a session that it has left. */
export async function unregisterPushToken(session: Api) {
  const id = await deviceInfo.getId();
  await changeDevice(() => patchDeviceApi({ id, name: deviceInfo.name }, session));
}
