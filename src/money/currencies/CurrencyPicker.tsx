import { GenericOptionRow } from '@/ui/rows/GenericOptionRow';

type CurrencyPickerProps = {
  label: string;
  /** The ISO code of the selected currency. */
  value: string;
  onPress: () => void;
};

/** A form row that opens the currency list. */
export const CurrencyPicker = ({ label, value, onPress }: CurrencyPickerProps) => (
  <GenericOptionRow name={label} value={value} onPressCell={onPress} />
);
