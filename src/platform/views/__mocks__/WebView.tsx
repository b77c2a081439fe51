import { useEffect } from 'react';
import { View } from 'react-native';
import type { WebViewProps } from '../WebView.web';

/** A page that loads at once. */
export function WebView({ uri, title, onLoad }: WebViewProps) {
  useEffect(() => onLoad(), [onLoad]);
  return <View aria-label={title} testID={uri} />;
}
