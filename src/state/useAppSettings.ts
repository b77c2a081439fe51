import { useAppDispatch, useAppSelector } from './hooks';
import {
  type AppSettings,
  appSettingsSelector,
  resetAppSettings,
  updateAppSettings,
} from './slices/appSettings';

type Changes = Partial<AppSettings>;

export function useAppSettings() {
  const appSettings = useAppSelector(appSettingsSelector);
  const dispatch = useAppDispatch();
  return {
    appSettings,
    updateAppSettings: (changes: Changes | ((settings: AppSettings) => Changes)) => {
      dispatch(updateAppSettings(typeof changes === 'function' ? changes(appSettings) : changes));
    },
    resetAppSettings: () => {
      dispatch(resetAppSettings());
    },
  };
}
