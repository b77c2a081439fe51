import { findByIso } from '@/money/currencies/currency';
import { SelectCurrency } from '@/money/currencies/SelectCurrency';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { Page, PageVariant } from '@/ui/Page';

export const ListCurrencyScreen = ({ navigation, route }: CreateListProps<'ListCurrency'>) => (
  <Page variant={PageVariant.Secondary} useBottomPadding={false}>
    <SelectCurrency
      currentCurrency={findByIso(route.params.listCurrency)}
      onCurrencySelect={({ iso_code }) =>
        navigation.popTo('Start', { listCurrency: iso_code }, { merge: true })
      }
    />
  </Page>
);
