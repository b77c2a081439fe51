import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { catalogue as english } from './catalogues/en';
import { changeLanguage, i18n, translate } from './i18n';
import type { Catalogue } from './keys';
import { RESOURCES } from './registry';
import { useTranslation } from './useTranslation';

const dutch = { ...english, 'signed_in.tabbar.lists': 'Lijsten' };
const loadDutch = RESOURCES.nl.load;

function fetchDutchLater() {
  let deliver = () => {};
  const texts = new Promise<{ catalogue: Catalogue }>((resolve) => {
    deliver = () => resolve({ catalogue: dutch });
  });
  RESOURCES.nl.load = () => texts;
  return deliver;
}

function Tabs() {
  const { t } = useTranslation();
  return (
    <Text>
      {t('signed_in.tabbar.lists')}, {t('signed_in.tabbar.account')}
    </Text>
  );
}

function Message({ children }: { children: string }) {
  const { translateMessage } = useTranslation();
  return <Text testID="message">{translateMessage(children)}</Text>;
}

afterEach(async () => {
  RESOURCES.nl.load = loadDutch;
  await act(() => changeLanguage('en'));
});

test('interpolated values are not escaped or interpolated again', () => {
  const values = { name: 'Bo <i> & {{date}} $t(general.ok)', date: '1/2/2024' };
  expect(translate('signed_in.transactions.paid_by_on_date', values)).toBe(
    'Paid by Bo <i> & {{date}} $t(general.ok) on 1/2/2024',
  );
});

test('names keep their place in a sentence that runs against them, and links stay clean', async () => {
  const names = { payer: 'נח', beneficiary: 'Priya' };
  expect(translate('signed_in.settlements.owes', names)).toBe('\u200e\u2068נח\u2069 owes Priya');

  await changeLanguage('ar');
  expect(translate('signed_in.settlements.owes', names)).toMatch(/\u200f\u2068Priya\u2069$/);
  expect(translate('signed_in.info.help_url', { url: 'https://a.example' })).toMatch(
    /^https:\/\/a\.example\/[\w/]+$/,
  );
});

test("a name can't reverse what stands after it", () => {
  const names = { payer: 'Mila\u202e', beneficiary: '\u202dBen' };
  expect(translate('signed_in.settlements.owes', names)).toBe('Mila owes Ben');
});

test('an array text is returned as an array', () => {
  expect(translate('signed_in.payment_methods.active_paypal_info')).toHaveLength(3);
});

test.each([
  ['a key', 'errors.email_not_found', 'We couldn’t find an account with that email address.'],
  ['a text with a colon', 'Not paid: try again. Or not.', 'Not paid: try again. Or not.'],
  ['a prefix of keys', 'share', 'share'],
  ['an Object.prototype property', 'constructor', 'constructor'],
  ['nothing', '', ''],
])('translateMessage with %s', (_, message, shown) => {
  render(<Message>{message}</Message>);
  expect(screen.getByTestId('message')).toHaveTextContent(shown, { exact: true });
});

test('a language shows once its catalogue loads', async () => {
  const deliver = fetchDutchLater();
  render(<Tabs />);

  const changed = changeLanguage('nl');
  await act(async () => {});
  expect(screen.getByText('Lists, Account')).toBeVisible();

  await act(async () => {
    deliver();
    await changed;
  });
  expect(screen.getByText('Lijsten, Account')).toBeVisible();
});

test('a slow catalogue does not override a language chosen later', async () => {
  const deliver = fetchDutchLater();

  const toDutch = changeLanguage('nl');
  await changeLanguage('en');
  deliver();
  await toDutch;

  expect(i18n.language).toBe('en');
});

test('a language whose catalogue failed to load can be chosen again', async () => {
  RESOURCES.nl.load = () => Promise.reject(new Error('offline'));
  await expect(changeLanguage('nl')).rejects.toThrow('offline');
  expect(i18n.language).toBe('en');

  RESOURCES.nl.load = async () => ({ catalogue: dutch });
  await changeLanguage('nl');
  expect(translate('signed_in.tabbar.lists')).toBe('Lijsten');
});
