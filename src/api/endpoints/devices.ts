import { Api } from '../client';
import { path } from '../paths';
import type { Device } from '../records/users';
import { changesNothing } from './requests';

export async function patchDeviceApi(device: Device, api = Api.instance()) {
  await api.patch(path`/devices/${device.id}`, { device }, changesNothing);
}
