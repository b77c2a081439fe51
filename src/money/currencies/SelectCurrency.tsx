import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { i18n } from '@/localisation/i18n';
import { useTranslation } from '@/localisation/useTranslation';
import { GenericCheckBox } from '@/ui/controls/GenericCheckBox';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useKeyboard } from '@/ui/window/useKeyboard';
import { useFormat } from '../format/useFormat';
import { OFormInput } from '../forms/OFormInput';
import { type CurrencyChoice, currencyChoices, findCurrencies } from './currencyChoices';
import type { Currency } from './table';

const ROW_HEIGHT = 48;

type SelectCurrencyProps = {
  /** The currency to show as selected. */
  currentCurrency?: Currency;
  onCurrencySelect: (currency: Currency) => void;
};

/** A searchable list of all currencies, the popular ones first. */
export function SelectCurrency({ currentCurrency, onCurrencySelect }: SelectCurrencyProps) {
  const { t } = useTranslation();
  const { formatCurrency } = useFormat();
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboard();
  const [search, setSearch] = useState('');
  const [{ popular, others }] = useState(() =>
    currencyChoices(i18n.language, (currency) => formatCurrency(currency, i18n.language)),
  );

  const section = (title: string, choices: CurrencyChoice[]) => {
    const found = findCurrencies(choices, search);
    return found.length > 0 ? [title, ...found] : [];
  };
  const rows = [
    ...section(t('signed_in.list.create.popular'), popular),
    ...section(t('signed_in.list.create.others'), others),
  ];
  const titleIndices = rows.flatMap((row, index) => (typeof row === 'string' ? index : []));

  return (
    <VirtualList
      role="radiogroup"
      data={rows}
      keyExtractor={(row) => (typeof row === 'string' ? row : row.currency.id)}
      getItemType={(row) => typeof row}
      stickyHeaderIndices={titleIndices}
      renderItem={({ item }) =>
        typeof item === 'string' ? (
          <SectionTitle>{item}</SectionTitle>
        ) : (
          <CurrencyRow
            {...item}
            isSelected={item.currency.iso_code === currentCurrency?.iso_code}
            onSelect={onCurrencySelect}
          />
        )
      }
      ListHeaderComponent={
        <OFormInput
          value={search}
          onChangeText={setSearch}
          placeholder={t('input_placeholders.search_currency')}
          autoCorrect={false}
          style={styles.search}
        />
      }
      drawDistance={useDrawDistance(ROW_HEIGHT)}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ paddingBottom: keyboard.visible ? keyboard.height : bottom }}
      scrollIndicatorInsets={{ top: 130, bottom: keyboard.height }}
    />
  );
}

function SectionTitle({ children }: { children: string }) {
  const { container } = useTheme().colors;
  return (
    <View style={[styles.section, { backgroundColor: container.primary.background }]}>
      <Text
        weight="bold"
        size={12}
        lineHeight={15}
        color="secondary"
        role="heading"
        aria-level={2}
        style={styles.title}
      >
        {children}
      </Text>
    </View>
  );
}

type CurrencyRowProps = CurrencyChoice & {
  isSelected: boolean;
  onSelect: (currency: Currency) => void;
};

function CurrencyRow({ currency, name, isSelected, onSelect }: CurrencyRowProps) {
  const { border } = useTheme().colors;
  return (
    <PressableOpacity
      role="radio"
      aria-checked={isSelected}
      onPress={() => onSelect(currency)}
      style={[styles.row, { borderColor: border.primary }]}
    >
      <Text style={styles.code}>{currency.iso_code}</Text>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <GenericCheckBox isSelected={isSelected} />
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  search: { marginTop: 16, marginHorizontal: 16, marginBottom: 8 },
  section: { height: 35, justifyContent: 'center', paddingHorizontal: 16 },
  title: { textTransform: 'uppercase' },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 16,
    paddingEnd: 60,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  code: { width: 60 },
  name: { flex: 1 },
});
