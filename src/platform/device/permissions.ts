import {
  getCameraPermissionsAsync,
  getMediaLibraryPermissionsAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { Linking, Platform } from 'react-native';
import type {
  HasPermission,
  OpenPermissionSettings,
  PermissionName,
  RequestPermission,
} from './permissions.web';

// Android 13 and later need no permission to pick single pictures or to save new ones.
const isFree = (name: PermissionName) =>
  name !== 'camera' && Platform.OS === 'android' && Platform.Version >= 33;

export const hasPermission: HasPermission = async (name) => {
  if (isFree(name)) return true;
  const { granted } = await (name === 'camera'
    ? getCameraPermissionsAsync()
    : getMediaLibraryPermissionsAsync(name === 'photo_library_add_only'));
  return granted;
};

export const requestPermission: RequestPermission = async (name) => {
  const { granted } = await (name === 'camera'
    ? requestCameraPermissionsAsync()
    : requestMediaLibraryPermissionsAsync(name === 'photo_library_add_only'));
  return granted;
};

export const openPermissionSettings: OpenPermissionSettings = () => Linking.openSettings();
