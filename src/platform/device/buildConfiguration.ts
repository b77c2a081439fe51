import Constants from 'expo-constants';
import { Platform } from 'react-native';
import type settings from '../../../app.settings.json';

export type BuildConfiguration = typeof settings;

// The origin of the server that served the app. On phones it is set only in development.
const origin =
  Platform.OS === 'web' ? window.location.origin : `http://${Constants.expoConfig?.hostUri}`;

const resolve = (value: string) =>
  value.startsWith('/') ? origin + value.replace(/\/$/, '') : value;

export const buildConfiguration = Object.fromEntries(
  Object.entries<string>(Constants.expoConfig?.extra?.build).map(([key, value]) => [
    key,
    resolve(value),
  ]),
) as BuildConfiguration;
