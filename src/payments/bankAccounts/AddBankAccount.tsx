import { type Ref, useEffect } from 'react';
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
import { LogoTile } from '@/ui/pictures/LogoTile';
import { BANCONTACT_LOGO, IDEAL_LOGO } from '@/ui/pictures/paymentLogos';
import {
  InsetGroupedListSection,
  InsetGroupedListSectionExcerpt,
} from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { getVerificationPaymentInfoThunk } from '../financialAccounts';

/** Shown until the server has named the fee. */
const BANK_VERIFICATION_FEE: Amount = { fractional: 35, currency: 'EUR' };

const SCHEMES = [
  { scheme: BankType.IDEAL, logo: IDEAL_LOGO },
  { scheme: BankType.BANCONTACT, logo: BANCONTACT_LOGO },
];

type AddBankAccountProps = {
  /** The scheme whose verification is being started. */
  starting?: BankType;
  onVerify: (scheme: BankType) => void;
};

/** The screen's content while the user has no bank account. */
export const FinancialAccountListEmpty = (props: AddBankAccountProps) => (
  <InsetGroupedListSection excerpt={<FeeText />}>{schemeRows(props)}</InsetGroupedListSection>
);

export function AddBankAccountSheet({
  ref,
  ...props
}: AddBankAccountProps & { ref: Ref<GenericBottomSheetHandle> }) {
  const { t } = useTranslation();
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  return (
    <GenericBottomSheet
      ref={ref}
      HeaderComponent={
        <GenericBottomSheetHeader>
          {t('signed_in.financial_accounts.add_bank_account')}
        </GenericBottomSheetHeader>
      }
      enablePanDownToClose
      enableContentPanningGesture
    >
      <GenericBottomSheetContent style={{ paddingBottom }}>
        <View style={styles.fee}>
          <FeeText />
        </View>
        <InsetGroupedListSection radii={{ top: 0, bottom: 0 }}>
          {schemeRows(props)}
        </InsetGroupedListSection>
      </GenericBottomSheetContent>
    </GenericBottomSheet>
  );
}

// An array, because the section draws a line between its children.
const schemeRows = ({ starting, onVerify }: AddBankAccountProps) =>
  SCHEMES.map((row) => (
    <SchemeRow
      key={row.scheme}
      {...row}
      loading={starting === row.scheme}
      onPress={() => onVerify(row.scheme)}
    />
  ));

type SchemeRowProps = (typeof SCHEMES)[number] & { loading: boolean; onPress: () => void };

function SchemeRow({ scheme, logo, ...props }: SchemeRowProps) {
  const { t } = useTranslation();
  return (
    <InsetGroupedListSectionItem
      type={InsetGroupedSectionItemType.Label}
      icon={{ source: <LogoTile logo={logo} size={20} /> }}
      label={t(`signed_in.payment_methods.add_bank_account.${scheme}`)}
      {...props}
    />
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

const styles = StyleSheet.create({ fee: { padding: 16 } });
