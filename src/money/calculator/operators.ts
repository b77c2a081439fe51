import { toPlainDigits } from './digits';

/** The operators of the calculator, in the order of their keys. */
export const Operator = {
  Add: '+',
  Subtract: '-',
  Multiply: '*',
  Divide: '/',
  Equation: '=',
} as const;
export type Operator = (typeof Operator)[keyof typeof Operator];

/** The symbols shown for the operators. */
export const OPERATORS: Record<Operator, string> = {
  '+': '+',
  '-': '-',
  '*': '×',
  '/': '÷',
  '=': '=',
};

export const toFormula = (shown: string) =>
  toPlainDigits(shown).replaceAll('×', Operator.Multiply).replaceAll('÷', Operator.Divide);

export const fromFormula = (formula: string) =>
  formula.replaceAll(Operator.Multiply, '×').replaceAll(Operator.Divide, '÷');

/** The operator that was appended to a text by typing, on keyboards that have operator keys. */
export const operatorTypedAfter = (before: string, text: string) =>
  Object.values(Operator).find((operator) => toFormula(text) === toFormula(before) + operator);
