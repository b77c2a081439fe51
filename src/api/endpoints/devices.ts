import { path } from '../paths';
import type { Device } from '../records/users';
import { ignored } from '../shape';
import { handledByCaller, handlePatch } from './requests';

export const patchDeviceApi = (device: Device) =>
  handlePatch(ignored, path`/devices/${device.id}`, { device }, handledByCaller);
