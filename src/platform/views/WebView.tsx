import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewProps } from './WebView.web';

export const WebView = ({ uri, onLoad, onUnreachable, onHttpError }: WebViewProps) => (
  <NativeWebView
    source={{ uri }}
    onLoad={onLoad}
    onError={onUnreachable}
    onHttpError={({ nativeEvent }) => onHttpError(nativeEvent)}
    bounces={false}
    overScrollMode="never"
    androidLayerType="software"
    style={{ backgroundColor: 'transparent' }}
  />
);
