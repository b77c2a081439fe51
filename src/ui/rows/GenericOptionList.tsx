import { Fragment } from 'react';
import { View } from 'react-native';
import { ChoiceRow } from './ChoiceRow';
import { GenericSeparator } from './GenericSeparator';

type GenericOptionListProps<Option> = {
  data: { option: Option; text: string; selected: boolean }[];
  onPress: (option: Option) => void;
};

/** A few options of which one is chosen. It doesn't scroll by itself. */
export function GenericOptionList<Option extends string>({
  data,
  onPress,
}: GenericOptionListProps<Option>) {
  return (
    <View role="radiogroup">
      {data.map(({ option, text, selected }) => (
        <Fragment key={option}>
          <ChoiceRow text={text} isSelected={selected} onPress={() => onPress(option)} />
          <GenericSeparator />
        </Fragment>
      ))}
    </View>
  );
}
