import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native';
import { type ComponentProps, useEffect, useLayoutEffect } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { deliverTypedAmounts } from '@/money/calculator/typedAmounts';
import { CalculatorKeyboardProvider } from '@/money/keyboard/CalculatorKeyboardProvider';
import { KeyboardController } from '@/money/keyboard/KeyboardController';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import { isGenericListPaymentListTransaction } from '@/state/transactions/genericListTransaction';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { EditorAccessory } from './form/EditorAccessory';
import { TransactionForm } from './form/TransactionForm';
import type { EditorScreenProps } from './form/useOpenChooser';
import { useListTransaction, useScaffold } from './state/ListTransactionProvider';
import { TRAction } from './state/listTransactionReducer';
import {
  hasAnyShares,
  type InitialScaffold,
  isOnList,
  type ListTransactionScaffold,
} from './state/scaffold';

type TransactionEditorProps = ComponentProps<typeof TransactionForm> & {
  id: string;
  /** Undefined while the item, the list or its members are missing. */
  initial: InitialScaffold | undefined;
  hasFetched: boolean;
  onFetchAgain: () => void;
  isBusy: boolean;
  onSave: () => void;
};

/** What the create and the edit screen have in common: the editing state, Save and the form. */
export function TransactionEditor({
  id,
  initial,
  hasFetched,
  onFetchAgain,
  isBusy,
  onSave,
  ...form
}: TransactionEditorProps) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { dispatchTransaction } = useListTransaction();
  const isLoaded = useScaffold(({ transaction }) => transaction?.id === id);
  const isValid = useScaffold((scaffold) => canSave(scaffold, form.kind));

  // A layout effect, so that the first frame already shows the form.
  useLayoutEffect(() => {
    // While a change is being saved, the store shows it as made, and the server may yet refuse it.
    if (!initial || !isFocused || isBusy) return;
    // An amount that is being typed keeps its currency when the list gets another one.
    deliverTypedAmounts();
    dispatchTransaction({ action: TRAction.Init, payload: initial });
  }, [initial, isFocused, isBusy, dispatchTransaction]);
  useChosenValues();

  useSaveButton({ isValid: isLoaded && isValid, isSubmitting: isBusy }, onSave);
  useLayoutEffect(() => {
    navigation.setOptions({ gestureEnabled: Platform.OS === 'ios' && !isBusy });
  }, [navigation, isBusy]);

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false} style={isBusy && styles.busy}>
      {isLoaded ? (
        <CalculatorKeyboardProvider>
          <KeyboardController renderKeyboardAccessoryView={() => <EditorAccessory />}>
            <TransactionForm {...form} />
          </KeyboardController>
        </CalculatorKeyboardProvider>
      ) : (
        <ListTimeout hasNetworkError={hasFetched} onFetchAgain={onFetchAgain} centered>
          <Loader />
        </ListTimeout>
      )}
    </Page>
  );
}

function canSave(scaffold: ListTransactionScaffold, kind: 'create' | 'edit') {
  const { payer_id, receiver_id } = scaffold.transaction ?? {};
  if (kind === 'create' && scaffold.errors.description) return false;
  // Somebody may leave the list meanwhile.
  if (!isOnList(scaffold, payer_id)) return false;
  return isGenericListPaymentListTransaction(scaffold.transaction)
    ? payer_id !== receiver_id && isOnList(scaffold, receiver_id)
    : hasAnyShares(scaffold);
}

/** Applies what a chooser has merged into the screen's params, and clears it for the next pick. */
function useChosenValues() {
  const navigation = useNavigation<EditorScreenProps['navigation']>();
  const { params } = useRoute<EditorScreenProps['route']>();
  const { dispatchTransaction } = useListTransaction();

  useEffect(() => {
    const { currency, categoryId, payerId, receiverId } = params ?? {};
    if (currency) dispatchTransaction({ action: TRAction.Currency, payload: currency });
    if (categoryId !== undefined) {
      const payload = { categoryId, source: 'user_defined' } as const;
      dispatchTransaction({ action: TRAction.Category, payload });
    }
    if (payerId) dispatchTransaction({ action: TRAction.Payer, payload: payerId });
    if (receiverId) dispatchTransaction({ action: TRAction.Receiver, payload: receiverId });
    if ((currency ?? categoryId ?? payerId ?? receiverId) !== undefined) {
      navigation.setParams(NOTHING_CHOSEN);
    }
  }, [params, navigation, dispatchTransaction]);
}

const NOTHING_CHOSEN = {
  currency: undefined,
  categoryId: undefined,
  payerId: undefined,
  receiverId: undefined,
};

const styles = StyleSheet.create({
  // What is changed during a save would be lost when the screen closes.
  busy: { pointerEvents: 'none' },
});
