import { fireEvent, render, screen } from '@testing-library/react-native';
import { OSegmentedControl } from './OSegmentedControl';

const items = [
  { label: 'Expense', value: 'expense' },
  { label: 'Income', value: 'income' },
];

function choose(value: string, disabled = false) {
  const onChange = jest.fn();
  const control = (newValue: string) => (
    <OSegmentedControl
      aria-label="Type"
      items={items}
      value={newValue}
      onChange={onChange}
      disabled={disabled}
    />
  );
  const { rerender } = render(control(value));
  return { onChange, changeValue: (newValue: string) => rerender(control(newValue)) };
}

const chosen = () => screen.getByRole('radio', { checked: true });

test('a press selects a segment and calls onChange, unless it is already selected', () => {
  const { onChange } = choose('expense');
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Expense'));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Income'));
  expect(onChange.mock.calls).toEqual([['income']]);
  expect(chosen()).toHaveTextContent('Income');
});

test('a new value prop selects its segment and calls onChange', () => {
  const { onChange, changeValue } = choose('expense');
  changeValue('income');
  expect(onChange.mock.calls).toEqual([['income']]);
  expect(chosen()).toHaveTextContent('Income');
});

test('a disabled control keeps its selection and does not call onChange', () => {
  const { onChange, changeValue } = choose('expense', true);
  fireEvent.press(screen.getByText('Income'));
  changeValue('income');
  expect(onChange).not.toHaveBeenCalled();
  expect(chosen()).toHaveTextContent('Expense');
});
