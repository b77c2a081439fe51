import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { moveFocus } from '@/platform/input/textInputs';
import { OFormInput, type OFormInputProps } from './OFormInput';

function NameField(options: OFormInputProps) {
  const [name, setName] = useState('');
  return <OFormInput placeholder="Name" value={name} onChangeText={setName} {...options} />;
}

const field = () => screen.getByPlaceholderText('Name');

test.each<[string, OFormInputProps, string, string, string]>([
  ['keeps white space until blur', {}, ' a b ', ' a b ', 'a b'],
  ['trims every change', { trimText: true }, ' a b ', 'a b', 'a b'],
  ['removes all white space', { removeAllWhiteSpace: true }, ' a\u00a0b\t', 'ab', 'ab'],
])('a field that %s', (_, options, typed, shown, left) => {
  render(<NameField {...options} />);
  fireEvent.changeText(field(), typed);
  expect(field()).toHaveDisplayValue(shown);
  fireEvent(field(), 'blur');
  expect(field()).toHaveDisplayValue(left);
});

test.each([[undefined], [null]])('a field whose value becomes %s is cleared', (value) => {
  const { rerender } = render(<OFormInput placeholder="Name" value="Ann" />);
  rerender(<OFormInput placeholder="Name" value={value} />);
  // With an undefined value the input would be uncontrolled and keep its text.
  expect(field()).toHaveProp('value', '');
});

test('a persistent placeholder becomes the label and replaces the native one', () => {
  render(<NameField persistentPlaceholder />);
  expect(screen.getByLabelText('Name')).toHaveDisplayValue('');
  expect(screen.queryByPlaceholderText('Name')).toBeNull();
});

test('shows the error message', () => {
  render(<NameField errorMessage="Please fill in a name." />);
  expect(screen.getByText('Please fill in a name.')).toBeOnTheScreen();
});

test('the return key goes on to the next field, unless it says "done"', () => {
  const { rerender } = render(<NameField returnKeyType="done" />);
  fireEvent(field(), 'submitEditing');
  expect(moveFocus).not.toHaveBeenCalled();
  rerender(<NameField returnKeyType="next" />);
  fireEvent(field(), 'submitEditing');
  expect(moveFocus).toHaveBeenCalledWith('next');
});
