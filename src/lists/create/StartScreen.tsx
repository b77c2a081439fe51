import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { getDefaultCurrency } from '@/money/currencies/currency';
import { FormPage } from '@/money/forms/FormPage';
import { type CreateListProps, CreateListStartView } from '@/shell/routing/screenParams';
import { OSegmentedControl } from '@/ui/controls/OSegmentedControl';
import { ImportView } from '../import/ImportView';
import { CreateListView } from './CreateListView';

/** Offers the two ways to a new list: by hand, or from a file. */
export function StartScreen({ navigation, route: { params } }: CreateListProps<'Start'>) {
  const { t } = useTranslation();
  const listCurrency = params?.listCurrency ?? getDefaultCurrency();
  const [view, setView] = useState(params?.view ?? CreateListStartView.CreateList);
  const isImport = view === CreateListStartView.Import;

  function changeView(chosen: CreateListStartView) {
    // On phones a hidden field would keep the focus, and the keyboard stay open.
    Keyboard.dismiss();
    setView(chosen);
  }

  return (
    <FormPage>
      <OSegmentedControl
        aria-label={t('web.titles.list_create')}
        items={[
          { label: t('signed_in.list.create.create_list'), value: CreateListStartView.CreateList },
          { label: t('signed_in.list.import_list'), value: CreateListStartView.Import },
        ]}
        value={view}
        onChange={changeView}
        style={styles.segments}
      />
      {isImport && <ImportView navigation={navigation} />}
      {/* Only hidden, so that it keeps what was typed. */}
      <View style={isImport ? styles.hidden : styles.view}>
        <CreateListView navigation={navigation} listCurrency={listCurrency} />
      </View>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  segments: { marginBottom: 24 },
  view: { flexGrow: 1 },
  hidden: { display: 'none' },
});
