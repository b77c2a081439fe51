import { convertNToPercentage, readPercentage } from './percentages';

test.each([
  [0.3333, '33.33'],
  [0.07, '7'],
  [0.125, '12.5'],
  [1, '100'],
  [0, ''],
  [-0.1, ''],
  [2, ''],
  [Number.NaN, ''],
])('a field for the fraction %d starts with "%s"', (fraction, text) => {
  expect(convertNToPercentage(fraction)).toBe(text);
});

test.each([
  ['33,5', { text: '33.5', fraction: 0.335 }],
  ['٣٣٫٥', { text: '33.5', fraction: 0.335 }],
  ['1.1', { text: '1.1', fraction: 0.011 }],
  ['12.', { text: '12.', fraction: 0.12 }],
  ['100', { text: '100', fraction: 1 }],
  ['.', { text: '.', fraction: 0 }],
  ['', { text: '', fraction: 0 }],
  ['100.5', { text: '100.5' }],
])('"%s" is accepted as a percentage', (typed, accepted) => {
  expect(readPercentage(typed)).toEqual(accepted);
});

test.each(['101', '5.555', '1,2,3', '-5', '1e1', 'ten'])('"%s" is refused', (typed) => {
  expect(readPercentage(typed)).toBeUndefined();
});
