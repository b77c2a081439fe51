/*
 * Describes one shadow twice, for web and for native; the `40` that ends the web colour is hex for
 * an alpha of about 0.25.
 */
import { Platform, type ViewStyle } from 'react-native';

export const SHADOW: ViewStyle = Platform.select({
  web: { boxShadow: '0 2px 3.84px #29305840' },
  default: {
    elevation: 5,
    shadowColor: '#293058',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.25,
    shadowRadius: 3.84,
  },
});
