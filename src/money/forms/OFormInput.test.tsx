import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { OFormInput, type OFormInputProps } from './OFormInput';

function NameField(options: OFormInputProps) {
  const [name, setName] = useState('');
  return <OFormInput placeholder="Name" value={name} onChangeText={setName} {...options} />;
}

const field = () => screen.getByPlaceholderText('Name');

test.each<[string, OFormInputProps, string, string, string]>([
  ['keeps white space while somebody types', {}, ' a b ', ' a b ', 'a b'],
  ['trims every change', { trimText: true }, ' a b ', 'a b', 'a b'],
  ['removes all white space', { removeAllWhiteSpace: true }, ' a\u00a0b\t', 'ab', 'ab'],
])('a field that %s', (_, options, typed, shown, left) => {
  render(<NameField {...options} />);
  fireEvent.changeText(field(), typed);
  expect(field()).toHaveDisplayValue(shown);
  fireEvent(field(), 'blur');
  expect(field()).toHaveDisplayValue(left);
});

test.each([[undefined], [null]])('a field whose value becomes %s is emptied', (value) => {
  const { rerender } = render(<OFormInput placeholder="Name" value="Ann" />);
  rerender(<OFormInput placeholder="Name" value={value} />);
  // Platforms leave the text in an input that is given none.
  expect(field()).toHaveProp('value', '');
});

test('a placeholder that stays names the field, which then shows no other hint', () => {
  render(<NameField persistentPlaceholder />);
  expect(screen.getByLabelText('Name')).toHaveDisplayValue('');
  expect(screen.queryByPlaceholderText('Name')).toBeNull();
});

test('the error stands under the field', () => {
  render(<NameField errorMessage="Please fill in a name." />);
  expect(screen.getByText('Please fill in a name.')).toBeOnTheScreen();
});
