import { View } from 'react-native';
import type { WebViewProps } from '../WebView.web';

export const WebView = ({ uri, title }: WebViewProps) => <View aria-label={title} testID={uri} />;
