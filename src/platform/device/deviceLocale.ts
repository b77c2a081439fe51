import { getLocales } from 'expo-localization';
import type { DecimalSeparator, DeviceCurrencies, DeviceLocales } from './deviceLocale.web';

export const deviceLocales: DeviceLocales = getLocales;

export const deviceCurrencies: DeviceCurrencies = () =>
  getLocales().flatMap(({ currencyCode }) => currencyCode ?? []);

export const decimalSeparator: DecimalSeparator = () => getLocales()[0]?.decimalSeparator ?? '';
