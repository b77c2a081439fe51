import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { useTypingPause } from '@/money/calculator/typedAmounts';
import { useCalculator } from '@/money/calculator/useCalculator';
import { ErrorMessage } from '@/money/forms/ErrorMessage';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { isGenericListPaymentListTransaction } from '@/state/transactions/genericListTransaction';
import { fractionalOf } from '@/state/transactions/shares';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { OSegmentedControl } from '@/ui/controls/OSegmentedControl';
import { PAGE_COLUMN } from '@/ui/Page';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { TransactionDescription } from '../../choosers/TransactionDescription';
import { TransactionAmount } from '../../parts/TransactionAmount';
import { useListTransaction, useScaffold } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import { TRANSACTION_TEXTS } from '../transactionTexts';
import { TransactionPaidBy, TransactionReceiver } from './memberFields';
import { TransactionParticipants } from './TransactionParticipants';
import { useOpenChooser } from './useOpenChooser';

type TransactionFormProps = {
  kind: 'create' | 'edit';
  picture: { path: string } | undefined;
  onChangePicture: (picture?: PickedImage) => void;
  onSubmitAmount?: () => void;
  /** Shown below the form. */
  children?: ReactNode;
};

/** Each field reads its own part of the editing state, so typing re-renders only what changes. */
export function TransactionForm({
  kind,
  picture,
  onChangePicture,
  onSubmitAmount = Keyboard.dismiss,
  children,
}: TransactionFormProps) {
  const isNew = kind === 'create';
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const openChooser = useOpenChooser();
  const { getScaffold } = useListTransaction();
  const isTransfer = useScaffold(({ transaction }) =>
    isGenericListPaymentListTransaction(transaction),
  );
  const errors = useScaffold((scaffold) => scaffold.errors);
  const descriptionRef = useRef<TextInput>(null);
  const amountRef = useRef<TextInput>(null);

  useEffect(() => {
    if (errors.amount) amountRef.current?.focus();
    else if (errors.description) descriptionRef.current?.focus();
    else if (errors.participants) amountRef.current?.focus();
  }, [errors]);

  function finishDescription() {
    if (isNew && fractionalOf(getScaffold().transaction) === 0) amountRef.current?.focus();
  }

  return (
    <View style={[styles.form, { paddingBottom }]}>
      {isNew && <TypeSelector />}
      <TransactionDescription
        ref={descriptionRef}
        transactionImage={picture}
        setTransactionImage={onChangePicture}
        handleDescriptionNext={finishDescription}
        handleCategoryPress={() => openChooser('category')}
      />
      <Total amountRef={amountRef} waitsLonger={isNew} onSubmit={onSubmitAmount} />
      <TransactionPaidBy />
      {errors.participants && (
        <ErrorMessage size={14} lineHeight={18}>
          {errors.participants}
        </ErrorMessage>
      )}
      {isTransfer ? <TransactionReceiver isNew={isNew} /> : <TransactionParticipants />}
      {children && <View style={styles.footer}>{children}</View>}
    </View>
  );
}

function TypeSelector() {
  const { t } = useTranslation();
  const { dispatchTransaction } = useListTransaction();
  const type = useScaffold(({ transaction }) => transaction?.type);
  return (
    <OSegmentedControl
      aria-label={t('search.filters.type')}
      items={Object.values(GenericListTransactionType).map((value) => ({
        label: t(TRANSACTION_TEXTS[value].name),
        value,
      }))}
      value={type ?? GenericListTransactionType.Expense}
      onChange={(payload) => {
        // A focused amount field would keep showing the minus sign that this change removes.
        Keyboard.dismiss();
        dispatchTransaction({ action: TRAction.Type, payload });
      }}
    />
  );
}

type TotalProps = {
  amountRef: RefObject<TextInput | null>;
  /** A new amount is typed digit by digit; the shares follow after a longer pause. */
  waitsLonger: boolean;
  onSubmit?: () => void;
};

function Total({ amountRef, waitsLonger, onSubmit }: TotalProps) {
  const openChooser = useOpenChooser();
  const { dispatchTransaction } = useListTransaction();
  const currency = useScaffold(({ sourceCurrency }) => sourceCurrency);
  const total = useScaffold(({ transaction }) => fractionalOf(transaction));
  const error = useScaffold(({ errors }) => errors.amount);
  const formulaRef = useRef<TextInput>(null);
  const afterPause = useTypingPause(350);

  const calculator = useCalculator({
    amountRef,
    formulaRef,
    currency,
    initialFractional: total,
    onChange(payload) {
      const deliver = () => dispatchTransaction({ action: TRAction.Fractional, payload });
      if (waitsLonger) afterPause(deliver);
      else deliver();
    },
  });

  return (
    <TransactionAmount
      calculator={calculator}
      transactionCurrency={currency}
      errorMessage={error}
      onNext={onSubmit}
      onPressCurrencySelect={() => openChooser('currency')}
    />
  );
}

const styles = StyleSheet.create({
  form: { ...PAGE_COLUMN, gap: 12, padding: 16 },
  footer: { marginTop: 12 },
});
