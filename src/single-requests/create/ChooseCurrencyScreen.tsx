import { findByIso } from '@/money/currencies/currency';
import { SelectCurrency } from '@/money/currencies/SelectCurrency';
import { Page, PageVariant } from '@/ui/Page';
import type { SingleScreenProps } from '../screenProps';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { shareUpdateCurrencyAction } from './shareReducer';

export function ChooseCurrencyScreen({ navigation }: SingleScreenProps<'ChooseCurrency'>) {
  const { changeSplit } = useSinglePaymentRequestStore();
  const currency = useSinglePaymentRequestSelector((draft) => draft.amount.currency);
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <SelectCurrency
        currentCurrency={findByIso(currency)}
        onCurrencySelect={({ iso_code }) => {
          changeSplit(shareUpdateCurrencyAction({ currency: iso_code }));
          navigation.goBack();
        }}
      />
    </Page>
  );
}
