import { StackActions, type StackActionType } from '@react-navigation/native';
import { findByIso } from '@/money/currencies/currency';
import { SelectCurrency } from '@/money/currencies/SelectCurrency';
import { Page, PageVariant } from '@/ui/Page';

type ChooseTransactionCurrencyProps = {
  route: { params: { currency?: string; backRoute: string } };
  navigation: { dispatch: (action: StackActionType) => void };
};

/** A screen for any stack. It returns to `backRoute` with the param `currency`. */
export function ChooseTransactionCurrency({ navigation, route }: ChooseTransactionCurrencyProps) {
  const { currency, backRoute } = route.params;
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <SelectCurrency
        currentCurrency={currency ? findByIso(currency) : undefined}
        onCurrencySelect={({ iso_code }) =>
          navigation.dispatch(
            StackActions.popTo(backRoute, { currency: iso_code }, { merge: true }),
          )
        }
      />
    </Page>
  );
}
