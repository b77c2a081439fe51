import type { CSSProperties } from 'react';

export type WebViewProps = {
  uri: string;
  title?: string;
  onLoad: () => void;
  /** Called on an HTTP error status. Never called in browsers: an iframe doesn't report it. */
  onHttpError: (error: { statusCode: number; description: string }) => void;
};

/** Embeds a web page in the app. */
export const WebView = ({ uri, title, onLoad }: WebViewProps) => (
  <iframe src={uri} title={title} onLoad={onLoad} style={FILL} />
);

const FILL: CSSProperties = { flex: 1, border: 0 };
