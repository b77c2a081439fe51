import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Icon } from '@/ui/Icon';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** The page of every payment method, with its pay button at the bottom. */
export const PaymentPage = ({ button, children }: { button?: ReactNode; children?: ReactNode }) => (
  <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.page}>
    <View style={styles.content}>{children}</View>
    {button}
  </Page>
);

type UnpreparedProps = { loading: boolean; canRetry?: boolean; retry: () => void };

/** The page while the server has offered no way to pay. */
export const UnpreparedPaymentPage = ({ loading, canRetry = false, retry }: UnpreparedProps) => (
  <PaymentPage>
    <ListTimeout hasNetworkError={canRetry} onFetchAgain={retry} centered>
      {loading ? <Loader /> : <PaymentErrorView />}
    </ListTimeout>
  </PaymentPage>
);

function PaymentErrorView() {
  const { t } = useTranslation();
  const { label } = useTheme().colors;
  return (
    <View style={styles.failure}>
      <Icon name="syncError" size={60} strokeWidth={1.5} color={label.error.foreground} />
      <Text weight="bold" size={22} centered>
        {t('web.payment_status.failed.title')}
      </Text>
      <Text centered style={styles.description}>
        {t('web.payment_status.failed.description')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 24, paddingTop: 24, paddingHorizontal: 20 },
  content: { flexGrow: 1, gap: 24 },
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  description: { maxWidth: 325 },
});
