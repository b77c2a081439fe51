/*
 * Shows a web page and follows what its WebView reports. While the page loads, the web view is
 * mounted but transparent beneath the spinner. An HTTP error puts a line of text above the page,
 * whereas an unreachable page gives way to the retry panel, which unmounts the web view.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView } from '@/platform/views/WebView';
import { ListTimeout } from './ListTimeout';
import { Loader } from './Loader';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';

/** A web view that shows a spinner until its page has loaded, and a retry button if it can't. */
export function WebPage({ uri, title }: { uri: string; title?: string }) {
  const { container } = useTheme().colors;
  const [isLoading, setIsLoading] = useState(true);
  // Empty means nothing to show. Status 404 with "Not Found" becomes "404 - Not Found", and an
  // error with an empty description leaves this empty.
  const [error, setError] = useState('');
  const [isUnreachable, setIsUnreachable] = useState(false);

  // Clearing isUnreachable mounts a new web view. The loading state has to be set again as well,
  // or a page that had loaded before would come back without its spinner.
  function retry() {
    setIsLoading(true);
    setError('');
    setIsUnreachable(false);
  }

  if (isUnreachable) {
    return <ListTimeout hasNetworkError onFetchAgain={retry} centered />;
  }

  return (
    <View style={styles.fill}>
      {error && (
        <Text weight="regular" size={14} color="warning" style={styles.error}>
          {error}
        </Text>
      )}
      <View
        style={[
          styles.fill,
          { backgroundColor: container.secondary.background },
          isLoading && styles.hidden,
        ]}
      >
        <WebView
          uri={uri}
          title={title}
          onLoad={() => setIsLoading(false)}
          onUnreachable={() => setIsUnreachable(true)}
          onHttpError={({ statusCode, description }) =>
            setError(description && `${statusCode} - ${description}`)
          }
        />
      </View>
      {isLoading && <Loader style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { opacity: 0 },
  error: { margin: 16 },
});
