import { loadAsync } from 'expo-font';
import type { LoadTypeface } from './loadTypeface.web';

export const loadTypeface: LoadTypeface = (name, _weight, file) => loadAsync(name, file);
