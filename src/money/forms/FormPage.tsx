import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';

/** A page with one form. `role="form"` lets password managers group its fields. */
export function FormPage({ heading, children }: PropsWithChildren<{ heading?: string }>) {
  return (
    <Page
      variant={PageVariant.Secondary}
      useScrollView
      bounces
      keyboardDismissMode="on-drag"
      contentContainerStyle={styles.page}
    >
      {heading && (
        <Text weight="bold" size={28} role="heading" style={styles.heading}>
          {heading}
        </Text>
      )}
      <View role="form" style={styles.form}>
        {children}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 16, paddingHorizontal: 16 },
  heading: { marginTop: 8, marginBottom: 24 },
  form: { flexGrow: 1 },
});
