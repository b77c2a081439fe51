import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Amount } from '@/api/records/amount';
import type { BeneficiaryAccount, FundingOption } from '@/api/records/fundingOptions';
import { truncateNickname } from '@/api/truncateNickname';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { CurrencySymbolStyle } from '@/money/format/amounts';
import { useFormat } from '@/money/format/useFormat';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { getBankIconById } from '@/ui/pictures/paymentLogos';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { maskAccountNumber } from '../accountNumber';
import { usePublicProfile } from '../publicProfiles';
import type { Payee } from '../usePaymentDialog';

export function PaymentSection({ label, children }: { label: PlainKey; children: ReactNode }) {
  const { t } = useTranslation();
  return (
    <View style={styles.section}>
      <Text size={14} color="secondary">
        {t(label)}
      </Text>
      {children}
    </View>
  );
}

export function PaymentAmountInfoView({
  amount,
  option,
}: {
  amount: Amount;
  option: FundingOption;
}) {
  const { formatAmount } = useFormat();
  return (
    <PaymentSection label="signed_in.payments.sending">
      <Text weight="bold" size={36} lineHeight={44} numberOfLines={1} adjustsFontSizeToFit>
        {formatAmount(amount)}
      </Text>
      <PaymentConversionView
        {...option.currency_conversion}
        explanation="signed_in.commitment.ideal_conversion_explanation"
      />
    </PaymentSection>
  );
}

type ConversionProps = { funds_in?: Amount; funds_out?: Amount; explanation: PlainKey };

/** Nothing unless one currency is converted into another. */
export function PaymentConversionView({ funds_in, funds_out, explanation }: ConversionProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { border, label } = useTheme().colors;
  const [isExplained, setIsExplained] = useState(false);

  if (!funds_in || !funds_out || funds_in.currency === funds_out.currency) return null;
  const withCode = (amount: Amount) =>
    formatAmount(amount, { currencySymbol: CurrencySymbolStyle.ISO });
  return (
    <View style={[styles.conversion, { borderColor: border.primary }]}>
      <View style={styles.row}>
        <Text style={styles.fill}>{`${withCode(funds_in)} = ${withCode(funds_out)}`}</Text>
        <PressableOpacity
          aria-label={t('general.more_info')}
          aria-expanded={isExplained}
          hitSlop={HIT_SLOP}
          onPress={() => setIsExplained(!isExplained)}
        >
          <Icon name="info" size={20} color={label.highlight.foreground} />
        </PressableOpacity>
      </View>
      {isExplained && (
        <Text size={14} lineHeight={19} color="secondary">
          {t(explanation)}
        </Text>
      )}
    </View>
  );
}

type BeneficiaryProps = { payee: Payee; account?: BeneficiaryAccount | null };

export function PaymentBeneficiaryView({ payee, account }: BeneficiaryProps) {
  const profile = usePublicProfile({ id: payee.userId })?.public_profile;
  return (
    <PaymentSection label="signed_in.payments.to">
      <View style={styles.row}>
        <Avatar avatar={profile?.avatar} size={48} />
        <View style={styles.fill}>
          <Text weight="bold" size={18} numberOfLines={2}>
            {profile?.full_name || payee.name}
          </Text>
          {account && (
            <>
              <Text size={14} color="secondary" numberOfLines={1}>
                {account.account_holder}
              </Text>
              <Text size={14} color="secondary" numberOfLines={1}>
                {maskAccountNumber(account.account_number)}
              </Text>
            </>
          )}
        </View>
        {account && <LogoTile logo={getBankIconById(account.bank.id)} size={32} />}
      </View>
    </PaymentSection>
  );
}

export function PaymentFeesView({ payee, option }: { payee: Payee; option: FundingOption }) {
  const { t } = useTranslation();
  const { total_fee, total_amount_paid, currency_conversion, source } = option;
  const isConverted =
    currency_conversion.funds_in.currency !== currency_conversion.funds_out.currency;
  const { funds_in, funds_out } = source.currency_conversion;
  return (
    <View>
      {total_fee && <FeeRow label={t('signed_in.payments.fee')} amount={total_fee} />}
      {total_amount_paid && (
        <FeeRow label={t('signed_in.payments.you_pay')} amount={total_amount_paid} isTotal />
      )}
      {isConverted && funds_in && funds_out && (
        <FeeRow
          label={t('signed_in.payments.receives', {
            beneficiaryName: truncateNickname(payee.name),
          })}
          amount={funds_out}
        />
      )}
    </View>
  );
}

function FeeRow({ label, amount, isTotal }: { label: string; amount: Amount; isTotal?: boolean }) {
  const { formatAmount } = useFormat();
  const { background } = useTheme().colors.container.row;
  const weight = isTotal ? 'bold' : 'medium';
  return (
    <View style={[styles.row, styles.fee, isTotal && { backgroundColor: background }]}>
      <Text weight={weight} numberOfLines={1} style={styles.fill}>
        {label}
      </Text>
      <Text weight={weight}>{formatAmount(amount)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  conversion: { gap: 8, padding: 12, borderWidth: 1, borderRadius: 8 },
  fee: { marginHorizontal: -8, paddingHorizontal: 8, paddingVertical: 10, borderRadius: 8 },
});
