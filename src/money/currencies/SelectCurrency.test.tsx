import { fireEvent, render, screen } from '@testing-library/react-native';
import { uniq } from 'es-toolkit/array';
import { withStore } from '@/testing/withStore';
import { findByIso } from './currency';
import { SelectCurrency } from './SelectCurrency';

const select = jest.fn();

jest.useFakeTimers();

const open = (code?: string) =>
  render(
    <SelectCurrency currentCurrency={findByIso(code)} onCurrencySelect={select} />,
    withStore(),
  );

/** The section titles and currency codes in the list, from top to bottom. */
function shown() {
  const texts = screen.queryAllByText(/^([A-Z]{3}|Popular|Others)$/);
  // A sticky header is rendered twice.
  return uniq(texts.map(({ props }) => props.children));
}

test('popular currencies come first, all others by name', () => {
  open();
  expect(shown().slice(0, 8)).toEqual([
    'Popular',
    'EUR',
    'GBP',
    'USD',
    'INR',
    'Others',
    'AFN', // Afghan Afghani
    'ALL', // Albanian Lek
  ]);
});

test.each([
  ['eU', ['Popular', 'EUR', 'Others', 'MDL', 'RON']],
  ['swedish k', ['Others', 'SEK']],
  ['indian', ['Popular', 'INR']],
  ['shells', []],
])('a search for "%s"', (search, found) => {
  open();
  fireEvent.changeText(screen.getByPlaceholderText('Search currency'), search);
  expect(shown()).toEqual(found);
});

test('a press calls onCurrencySelect, and only the prop sets the selection', () => {
  open('USD');
  fireEvent.press(screen.getByText('British Pound'));
  expect(select).toHaveBeenCalledWith(findByIso('GBP'));
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/^USD/);
});

test('nothing is selected when the current currency is unknown', () => {
  open('???');
  expect(screen.queryByRole('radio', { checked: true })).toBeNull();
});
