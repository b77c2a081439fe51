import { isolate } from './isolate';

const MARKED = /^[\u200e\u200f]\u2068.+\u2069$/;

test.each([
  ['a Latin name', 'Ana', false, true],
  ['a Hebrew name', 'נח', true, true],
  ['an Adlam name', '𞤀𞤣𞤢𞤥', true, true],
  ['an emoji', '🏠', false, true],
  ['an amount', '€ 5.00', false, true],
  ['a period', '2025-2026', false, true],
  ['a number', '1,234.50', false, false],
  ['a link', 'https://a.example/list', false, false],
])('%s is marked where its order could change', (_, value, inEnglish, inArabic) => {
  expect(MARKED.test(isolate(value, 'en'))).toBe(inEnglish);
  expect(MARKED.test(isolate(value, 'ar'))).toBe(inArabic);
});
