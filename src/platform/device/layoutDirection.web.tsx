import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocaleContext } from 'react-native-web';

export type DirectionProvider = (props: { language: string; children: ReactNode }) => ReactNode;
export type UseIsRightToLeft = () => boolean;

export const useIsRightToLeft: UseIsRightToLeft = () => useLocaleContext().direction === 'rtl';

/** Lays the page out in the reading direction of a language. */
export const DirectionProvider: DirectionProvider = ({ language, children }) => (
  <View style={styles.fill} {...{ lang: language }}>
    <DocumentDirection language={language} />
    {children}
  </View>
);

// What opens above the page, such as a dialog, is no child of the view.
function DocumentDirection({ language }: { language: string }) {
  const { direction } = useLocaleContext();
  useEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = direction;
  }, [language, direction]);
  return null;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
