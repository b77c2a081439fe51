import Constants from 'expo-constants';
import type settings from '../../../app.settings.json';
import { appOrigin } from './appOrigin';

export type BuildConfiguration = typeof settings;

const resolve = (value: string) =>
  value.startsWith('/') ? appOrigin() + value.replace(/\/$/, '') : value;

export const buildConfiguration = Object.fromEntries(
  Object.entries<string>(Constants.expoConfig?.extra?.build).map(([key, value]) => [
    key,
    resolve(value),
  ]),
) as BuildConfiguration;
