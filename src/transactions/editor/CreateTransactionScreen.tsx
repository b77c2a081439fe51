import { useLayoutEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { deliverTypedAmounts } from '@/money/calculator/typedAmounts';
import { uuid } from '@/platform/device/random';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useCancelButton } from '@/shell/headers/useCancelButton';
import { onceInFront } from '@/shell/routing/onceInFront';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppSelector } from '@/state/hooks';
import { selectListSettingsById } from '@/state/slices/listSettings';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { useConfirmNewTransaction } from './save/useConfirmNewTransaction';
import { useSave } from './save/useSave';
import { useListTransaction, useScaffold } from './state/ListTransactionProvider';
import { initialScaffold } from './state/scaffold';
import { TransactionEditor } from './TransactionEditor';
import { TRANSACTION_TEXTS } from './transactionTexts';
import { useEditorList } from './useEditorList';

export function CreateTransactionScreen({
  navigation,
}: InnerScreenProps<TransactionParams, 'CreateTransaction'>) {
  const { t } = useTranslation();
  const appNavigation = useAppNavigation();
  const showSuccess = useSuccessToast();
  const { listId } = useListTransaction();
  const { list, members, hasFetched, fetchList } = useEditorList(listId);
  const settings = useAppSelector((state) => selectListSettingsById(state, listId));
  const type = useScaffold(({ transaction }) => transaction?.type);
  const [id] = useState(uuid);
  const [picture, setPicture] = useState<PickedImage>();

  const confirm = useConfirmNewTransaction();
  const { save, isSaving } = useSave({
    kind: 'create',
    picture,
    confirm,
    onRefused: fetchList,
    onSaved(savedType, savedTo) {
      onceInFront(navigation, () => appNavigation.popTo('List', { id: listId }));
      if (savedTo === 'server') showSuccess(t(TRANSACTION_TEXTS[savedType].created));
    },
  });

  function finishAmount() {
    Keyboard.dismiss();
    deliverTypedAmounts();
    confirm();
  }

  const title = t(TRANSACTION_TEXTS[type ?? GenericListTransactionType.Expense].newTitle);
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  useCancelButton(!isSaving);

  return (
    <TransactionEditor
      kind="create"
      id={id}
      initial={list && initialScaffold(id, list, members, settings?.lastUsedCurrency)}
      hasFetched={hasFetched}
      onFetchAgain={fetchList}
      picture={picture}
      onChangePicture={setPicture}
      onSubmitAmount={finishAmount}
      isBusy={isSaving}
      onSave={save}
    />
  );
}
