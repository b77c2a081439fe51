import { fireEvent, render, screen } from '@testing-library/react-native';
import { OSegmentedControl } from './OSegmentedControl';

const items = [
  { label: 'Expense', value: 'expense' },
  { label: 'Income', value: 'income' },
];

function choose(value: string, disabled = false) {
  const onChange = jest.fn();
  const control = (newValue: string) => (
    <OSegmentedControl items={items} value={newValue} onChange={onChange} disabled={disabled} />
  );
  const { rerender } = render(control(value));
  return { onChange, changeValue: (newValue: string) => rerender(control(newValue)) };
}

const chosen = () => screen.getByRole('radio', { checked: true });

test('a press chooses and reports another segment, and ignores the chosen one', () => {
  const { onChange } = choose('expense');
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Expense'));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Income'));
  expect(onChange.mock.calls).toEqual([['income']]);
  expect(chosen()).toHaveTextContent('Income');
});

test('a new value of the owner is chosen and reported', () => {
  const { onChange, changeValue } = choose('expense');
  changeValue('income');
  expect(onChange.mock.calls).toEqual([['income']]);
  expect(chosen()).toHaveTextContent('Income');
});

test('a disabled control neither moves nor reports', () => {
  const { onChange, changeValue } = choose('expense', true);
  fireEvent.press(screen.getByText('Income'));
  changeValue('income');
  expect(onChange).not.toHaveBeenCalled();
  expect(chosen()).toHaveTextContent('Expense');
});
