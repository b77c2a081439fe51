import { useAppDispatch, useAppSelector } from './hooks';
import {
  type LocalSettings,
  localSettingsSelector,
  resetSettings,
  updateSettings,
} from './slices/localSettings';

type Changes = Partial<LocalSettings>;

/** Unused. The screens read the slice with `useAppSelector` and dispatch `updateSettings`. */
export function useLocalSettings() {
  const localSettings = useAppSelector(localSettingsSelector);
  const dispatch = useAppDispatch();
  return {
    localSettings,
    updateLocalSettings: (changes: Changes | ((settings: LocalSettings) => Changes)) => {
      dispatch(updateSettings(typeof changes === 'function' ? changes(localSettings) : changes));
    },
    resetLocalSettings: () => {
      dispatch(resetSettings());
    },
  };
}
