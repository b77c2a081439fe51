import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { Page, PageVariant } from '@/ui/Page';

/** A scrolling page of `InsetGroupedListSection`s and other blocks. */
export function SettingsPage({ children }: PropsWithChildren) {
  return (
    <Page variant={PageVariant.Primary} useScrollView bounces contentContainerStyle={styles.page}>
      {children}
    </Page>
  );
}

const styles = StyleSheet.create({ page: { gap: 16, paddingTop: 16, paddingHorizontal: 16 } });
