import { StackActions } from '@react-navigation/native';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { Page, PageVariant } from '@/ui/Page';
import { ChoiceRow } from '@/ui/rows/ChoiceRow';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { VirtualList } from '@/ui/rows/VirtualList';

const IMPORT_LIST_CELL_HEIGHT = 60;

export function ImportMembersScreen({ navigation, route }: CreateListProps<'ImportMembers'>) {
  const { members, memberId } = route.params;
  const pick = (index: number) =>
    navigation.dispatch(StackActions.popTo('ImportForm', { memberId: index }, { merge: true }));

  return (
    <Page variant={PageVariant.Secondary}>
      <VirtualList
        role="radiogroup"
        data={members}
        keyExtractor={(name) => name}
        renderItem={({ item, index }) => (
          <ChoiceRow
            text={item}
            isSelected={index === memberId}
            height={IMPORT_LIST_CELL_HEIGHT}
            onPress={() => pick(index)}
          />
        )}
        ItemSeparatorComponent={GenericSeparator}
      />
    </Page>
  );
}
