import type { CSSProperties } from 'react';

export type WebViewProps = {
  uri: string;
  title?: string;
  onLoad: () => void;
  /** The server answered, but not with the page. Browsers don't tell. */
  onHttpError: (error: { statusCode: number; description: string }) => void;
};

/** A page of the web inside the app. */
export const WebView = ({ uri, title, onLoad }: WebViewProps) => (
  <iframe src={uri} title={title} onLoad={onLoad} style={FILL} />
);

const FILL: CSSProperties = { flex: 1, border: 0 };
