import { StackActions } from '@react-navigation/native';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormatSign, CurrencySymbolStyle } from '@/money/format/amounts';
import { useFormat } from '@/money/format/useFormat';
import { PaymentRoute } from '@/shell/routing/routes';
import type { InnerScreenProps, PaymentStackParams } from '@/shell/routing/screenParams';
import { GenericCheckBox } from '@/ui/controls/GenericCheckBox';
import { Page, PageVariant } from '@/ui/Page';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { PAYPAL_LOGO } from '@/ui/pictures/paymentLogos';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { FundingSource } from './FundingSource';

const FEE_FORMAT = { currencySymbol: CurrencySymbolStyle.ISO, sign: AmountFormatSign.HIDE };

export function PayPalFundingOptionListScreen({
  navigation,
  route: { params },
}: InnerScreenProps<PaymentStackParams, 'PayPalFundingOptionList'>) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();

  const choose = (fundingOptionId: string) =>
    navigation.dispatch(
      StackActions.popTo(PaymentRoute.PayPal, { fundingOptionId }, { merge: true }),
    );

  return (
    <Page variant={PageVariant.Primary} useScrollView>
      <View style={styles.header}>
        <LogoTile logo={PAYPAL_LOGO} size={60} />
        <Text weight="bold" size={20} role="heading" centered>
          {t('signed_in.payments.how')}
        </Text>
      </View>
      <View role="radiogroup">
        {params.availableFundingOptionContainers.map(({ funding_option: { id, source, fee } }) => (
          <Fragment key={id}>
            <PressableRow
              role="radio"
              aria-checked={id === params.selectedFundingOptionId}
              onPress={() => choose(id)}
              style={styles.row}
            >
              <FundingSource source={source}>
                {fee && (
                  <Text size={14} color="secondary">
                    {`${t('signed_in.payments.fee')}: ${formatAmount(fee.amount, FEE_FORMAT)}`}
                  </Text>
                )}
              </FundingSource>
              <GenericCheckBox isSelected={id === params.selectedFundingOptionId} />
            </PressableRow>
            <GenericSeparator />
          </Fragment>
        ))}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 16, padding: 24 },
  row: { minHeight: 60 },
});
