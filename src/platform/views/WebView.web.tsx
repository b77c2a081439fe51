import { type CSSProperties, useEffect, useEffectEvent } from 'react';

export type WebViewProps = {
  uri: string;
  title?: string;
  onLoad: () => void;
  /** Called when the site doesn't answer at all. `onLoad` may have been called before. */
  onUnreachable: () => void;
  /** Called on an HTTP error status. Never called in browsers: an iframe doesn't report it. */
  onHttpError: (error: { statusCode: number; description: string }) => void;
};

/** Embeds a web page in the app. */
export function WebView({ uri, title, onLoad, onUnreachable }: WebViewProps) {
  const fail = useEffectEvent(onUnreachable);

  // An iframe reports the browser's own error page as loaded, so the site is asked separately.
  useEffect(() => {
    const controller = new AbortController();
    const { signal } = controller;
    // Without the query, which the site may count as a visit.
    fetch(uri.replace(/\?.*/, ''), { method: 'HEAD', mode: 'no-cors', signal }).catch(() => {
      if (!signal.aborted) fail();
    });
    return () => controller.abort();
  }, [uri]);

  return <iframe src={uri} title={title} onLoad={onLoad} style={FILL} />;
}

const FILL: CSSProperties = { flex: 1, border: 0 };
