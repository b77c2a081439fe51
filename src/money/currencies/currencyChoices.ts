import { partition } from 'es-toolkit/array';
import { POPULAR_CURRENCIES } from '@/api/limits';
import { CURRENCIES, type Currency } from './table';

export type CurrencyChoice = { currency: Currency; name: string };

/** The popular currencies in table order, and all others sorted by name. */
export function currencyChoices(language: string, nameOf: (currency: Currency) => string) {
  const choices = Object.values(CURRENCIES).map((currency) => ({
    currency,
    name: nameOf(currency),
  }));
  const [popular, others] = partition(choices, ({ currency }) =>
    POPULAR_CURRENCIES.includes(currency.iso_code),
  );
  const { compare } = new Intl.Collator(language);
  return { popular, others: others.sort((a, b) => compare(a.name, b.name)) };
}

/** Finds currencies by a part of their code or name. */
export function findCurrencies(choices: CurrencyChoice[], search: string) {
  const wanted = search.toLowerCase();
  return choices.filter(
    ({ currency, name }) =>
      currency.iso_code.toLowerCase().includes(wanted) || name.toLowerCase().includes(wanted),
  );
}
