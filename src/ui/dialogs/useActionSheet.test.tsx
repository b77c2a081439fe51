import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Button } from 'react-native';
import type { ActionSheetContent } from './ActionSheet';
import { useActionSheet } from './useActionSheet';

const leave = jest.fn();

function ListScreen() {
  const { actionSheet, showActionSheet } = useActionSheet();
  const confirmation: ActionSheetContent = {
    label: 'Confirmation',
    title: 'You still owe 5 euros',
    options: [{ text: 'Leave anyway', onPress: leave }],
  };
  return (
    <>
      <Button
        title="More"
        onPress={() =>
          showActionSheet({
            label: 'More',
            options: [{ text: 'Leave', onPress: () => showActionSheet(confirmation) }],
          })
        }
      />
      {actionSheet}
    </>
  );
}

const press = (text: string) => fireEvent.press(screen.getByText(text));

test('an option can open a second sheet, and Cancel closes it without running an option', () => {
  render(<ListScreen />, { wrapper: NavigationContainer });
  press('More');
  press('Leave');
  expect(screen.queryByText('Leave')).toBeNull();
  press('Cancel');
  expect(screen.queryByText('Leave anyway')).toBeNull();
  expect(leave).not.toHaveBeenCalled();

  press('More');
  press('Leave');
  press('Leave anyway');
  expect(leave).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('You still owe 5 euros')).toBeNull();
});
