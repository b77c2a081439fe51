import { path } from '../paths';
import type { Device } from '../records/users';
import { handledByCaller, handlePatch } from './requests';

export const patchDeviceApi = (device: Device) =>
  handlePatch(path`/devices/${device.id}`, { device }, handledByCaller);
