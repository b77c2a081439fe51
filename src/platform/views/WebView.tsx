import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewProps } from './WebView.web';

export const WebView = ({ uri, onLoad, onHttpError }: WebViewProps) => (
  <NativeWebView
    source={{ uri }}
    onLoad={onLoad}
    onHttpError={({ nativeEvent }) => onHttpError(nativeEvent)}
    bounces={false}
    overScrollMode="never"
    androidLayerType="software"
    style={{ backgroundColor: 'transparent' }}
  />
);
