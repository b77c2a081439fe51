import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useLocaleContext } from 'react-native-web';
import { siteStorage } from '../storage/siteStorage.web';

export type DirectionProvider = (props: { language: string; children: ReactNode }) => ReactNode;
export type UseIsRightToLeft = () => boolean;

export const useIsRightToLeft: UseIsRightToLeft = () => useLocaleContext().direction === 'rtl';

/** For a view that is never mirrored. react-native-web rejects the style `direction`. */
export const LEFT_TO_RIGHT = { writingDirection: 'ltr' } as ViewStyle;

/** Sets the layout direction (LTR or RTL) of the page from a language. */
export const DirectionProvider: DirectionProvider = ({ language, children }) => (
  <View style={styles.fill} {...{ lang: language }}>
    <DocumentDirection language={language} />
    {children}
  </View>
);

// Sets `lang` and `dir` on <html> too, for dialogs and other overlays outside the provider's view.
function DocumentDirection({ language }: { language: string }) {
  const { direction } = useLocaleContext();
  useEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = direction;
    // index.html reads this before the app starts.
    siteStorage.setItem('language', language);
  }, [language, direction]);
  return null;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
