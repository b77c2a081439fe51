import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';

type PayablePageProps = {
  /** The payable could not be fetched. Shown only while there are no children. */
  hasFailed?: boolean;
  retry?: () => void;
  children?: ReactNode;
};

/** The page of a payable's screen. Without children it shows a loader, or offers to try again. */
export const PayablePage = ({ hasFailed = false, retry, children }: PayablePageProps) => (
  <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.content}>
    {children || (
      <ListTimeout hasNetworkError={hasFailed} onFetchAgain={() => retry?.()} centered>
        <Loader />
      </ListTimeout>
    )}
  </Page>
);

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16 },
});
