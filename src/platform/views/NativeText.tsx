// biome-ignore lint/style/noRestrictedImports: `ui/Text` is built on this module
import { Text } from 'react-native';
import type { NativeText as TextComponent } from './NativeText.web';

export const NativeText: TextComponent = Text;
