import { Fragment, type Ref, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BankType } from '@/api/entities/banks';
import type { Amount } from '@/api/records/amount';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { verificationPaymentInfoSelector } from '@/state/slices/appSettings';
import {
  GenericBottomSheet,
  GenericBottomSheetContent,
  type GenericBottomSheetHandle,
  GenericBottomSheetHeader,
} from '@/ui/dialogs/GenericBottomSheet';
import { Icon } from '@/ui/Icon';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import {
  InsetGroupedListSection,
  InsetGroupedListSectionExcerpt,
} from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { getVerificationPaymentInfoThunk } from '../financialAccounts';
import { PAYMENT_METHODS } from '../paymentMethods';

/** Shown until the server has named the fee. */
const BANK_VERIFICATION_FEE: Amount = { fractional: 35, currency: 'EUR' };

type AddBankAccountProps = { onVerify: (scheme: BankType) => void };

/** The screen's content while the user has no bank account. */
export function FinancialAccountListEmpty({
  starting,
  onVerify,
}: AddBankAccountProps & {
  /** The scheme whose verification is being started. */
  starting?: BankType;
}) {
  const { t } = useTranslation();
  return (
    <InsetGroupedListSection excerpt={<FeeText />}>
      {Object.values(BankType).map((scheme) => (
        <InsetGroupedListSectionItem
          key={scheme}
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: <LogoTile logo={PAYMENT_METHODS[scheme].logo} size={20} /> }}
          label={t(`signed_in.payment_methods.add_bank_account.${scheme}`)}
          loading={starting === scheme}
          onPress={() => onVerify(scheme)}
        />
      ))}
    </InsetGroupedListSection>
  );
}

export function AddBankAccountSheet({
  ref,
  onVerify,
}: AddBankAccountProps & { ref: Ref<GenericBottomSheetHandle> }) {
  const { t } = useTranslation();
  const { secondary } = useTheme().colors.label;
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const title = t('signed_in.financial_accounts.add_bank_account');
  return (
    <GenericBottomSheet
      ref={ref}
      label={title}
      HeaderComponent={
        <GenericBottomSheetHeader style={styles.header}>{title}</GenericBottomSheetHeader>
      }
      enablePanDownToClose
      enableContentPanningGesture
    >
      <GenericBottomSheetContent style={{ paddingBottom }}>
        <View style={styles.fee}>
          <FeeText />
        </View>
        {Object.values(BankType).map((scheme) => (
          <Fragment key={scheme}>
            <GenericSeparator />
            <PressableRow onPress={() => onVerify(scheme)} style={styles.scheme}>
              <LogoTile logo={PAYMENT_METHODS[scheme].logo} size={24} />
              <Text numberOfLines={2} style={styles.label}>
                {t(`signed_in.payment_methods.add_bank_account.${scheme}`)}
              </Text>
              <Icon name="chevronRight" color={secondary.foreground} />
            </PressableRow>
          </Fragment>
        ))}
      </GenericBottomSheetContent>
    </GenericBottomSheet>
  );
}

function FeeText() {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const dispatch = useAppDispatch();
  const fee = useAppSelector(verificationPaymentInfoSelector)?.generic.amount;

  useEffect(() => {
    dispatch(getVerificationPaymentInfoThunk()).catch(reportUnexpected);
  }, [dispatch]);

  const amount = formatAmount(fee ?? BANK_VERIFICATION_FEE);
  return (
    <InsetGroupedListSectionExcerpt lineHeight={19}>
      {t('signed_in.payment_methods.add_bank_description', { amount })}
    </InsetGroupedListSectionExcerpt>
  );
}

const styles = StyleSheet.create({
  header: { paddingBottom: 8, borderBottomWidth: 0 },
  fee: { paddingHorizontal: 16, paddingBottom: 16 },
  scheme: { minHeight: 75 },
  label: { flex: 1 },
});
