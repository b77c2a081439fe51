import { useState } from 'react';
import { ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { findByIso } from '@/money/currencies/currency';
import { SelectCurrency } from '@/money/currencies/SelectCurrency';
import { useCancelButton } from '@/shell/headers/useCancelButton';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useMutation } from '@/state/useMutation';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Page, PageVariant } from '@/ui/Page';
import { updateListThunk } from '../thunks';

export function EditListCurrencyScreen({ navigation, route }: ScreenProps<'EditListCurrency'>) {
  const { id, currentCurrency } = route.params;
  const { t } = useTranslation();
  const { showError } = useAlert();
  const { showFailure } = useNotificationToast();
  const [updateList, { loading }] = useMutation(updateListThunk);
  const [currency, setCurrency] = useState(currentCurrency);

  async function save() {
    try {
      await updateList(id, { currency });
    } catch (error) {
      reportUnexpected(error);
      // The server refuses a new currency while the list has unsettled items, and says so.
      return error instanceof ZelvantoError
        ? showError(error.message)
        : showFailure(t('toasts.error'));
    }
    if (navigation.isFocused()) navigation.popTo('ListInfo', { id });
  }
  useCancelButton(!loading);
  useSaveButton({ isValid: currency !== currentCurrency, isSubmitting: loading }, save);

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <SelectCurrency
        currentCurrency={findByIso(currency)}
        onCurrencySelect={({ iso_code }) => setCurrency(iso_code)}
      />
    </Page>
  );
}
