import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Page, PageVariant } from '@/ui/Page';
import { QuicksandBold } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** A page with one form. `role="form"` lets password managers group its fields. */
export function FormPage({ heading, children }: PropsWithChildren<{ heading?: string }>) {
  const { foreground: color } = useTheme().colors.label.primary;
  return (
    <Page
      variant={PageVariant.Secondary}
      useScrollView
      bounces
      keyboardDismissMode="on-drag"
      contentContainerStyle={styles.page}
    >
      {heading && (
        <QuicksandBold role="heading" style={[styles.heading, { color }]}>
          {heading}
        </QuicksandBold>
      )}
      <View role="form" style={styles.form}>
        {children}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 16, paddingHorizontal: 16 },
  heading: { marginTop: 8, marginBottom: 24, fontSize: 28 },
  form: { flexGrow: 1 },
});
