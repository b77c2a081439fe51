import type { CalculatorHelpers, TypedAmount } from './helpers';
import { Operator } from './operators';

/** The texts of an amount field and of its formula field. */
export type CalculatorState = {
  amountValue: string;
  formulaValue: string;
  formulaVisible: boolean;
  /** Absent for an amount that the screen has filled in. */
  typed?: TypedAmount;
};

export const CALCULATOR_REDUCER_INITIAL_STATE: CalculatorState = {
  amountValue: '',
  formulaValue: '',
  formulaVisible: false,
};

export const CalculatorReducerAction = {
  AmountChange: 0,
  AmountFocusChange: 1,
  FormulaChange: 2,
  FormulaFocusChange: 3,
  FormulaOperatorChange: 4,
  Sync: 5,
} as const;

type Type = typeof CalculatorReducerAction;

export type CalculatorAction =
  | { type: Type['AmountChange'] | Type['FormulaChange']; payload: string }
  | { type: Type['AmountFocusChange'] | Type['FormulaFocusChange']; payload: boolean }
  | { type: Type['FormulaOperatorChange']; payload: Operator }
  | { type: Type['Sync']; payload: SyncPayload };

/** The amount in the screen's state, and whether it can be the one that was typed here. */
type SyncPayload = { fractional?: number | null; isTyped: boolean };

/** Called with the new and the previous amount text. */
type Notify = (next: string, previous: string) => void;

type Focused = { isAmountFocused: () => boolean; isFormulaFocused: () => boolean };

/** Creates the reducer. It is not pure (it calls `notify`), so apply each action only once. */
export function createCalculatorReducer(
  helpers: CalculatorHelpers,
  focused: Focused,
  notify: Notify,
) {
  const changeAmount = reducerAmountChangeFactory(helpers, notify);

  return (state: CalculatorState, action: CalculatorAction): CalculatorState => {
    switch (action.type) {
      case CalculatorReducerAction.AmountChange:
        return changeAmount(state, action.payload);
      case CalculatorReducerAction.AmountFocusChange:
        return action.payload ? { ...state, formulaVisible: false } : completeAmount(state);
      case CalculatorReducerAction.FormulaChange:
        return changeFormula(state, action.payload);
      case CalculatorReducerAction.FormulaFocusChange:
        return action.payload ? state : handleOperatorEqual(state);
      case CalculatorReducerAction.FormulaOperatorChange:
        return action.payload === Operator.Equation
          ? handleOperatorEqual(state)
          : handleMathOperator(state, action.payload);
      case CalculatorReducerAction.Sync:
        return sync(state, action.payload);
    }
  };

  function completeAmount(state: CalculatorState) {
    const amount = helpers.calculate(state.amountValue)?.amount;
    return amount ? { ...state, amountValue: helpers.localize(amount) } : state;
  }

  function changeFormula(state: CalculatorState, text: string) {
    if (text === '') {
      notify('', state.amountValue);
      return CALCULATOR_REDUCER_INITIAL_STATE;
    }
    const formulaValue = helpers.changeFormula(state.formulaValue, text);
    const typed = helpers.calculate(formulaValue);
    // An incomplete formula leaves the amount unchanged.
    if (!typed) return { ...state, formulaValue };
    const amountValue = helpers.localize(typed.amount);
    notify(amountValue, state.amountValue);
    return { ...state, amountValue, formulaValue, typed };
  }

  function handleOperatorEqual(state: CalculatorState) {
    const result = helpers.calculate(state.formulaValue)?.amount;
    const amountValue = result === undefined ? state.amountValue : helpers.localize(result);
    notify(amountValue, state.amountValue);
    return { ...state, amountValue, formulaValue: amountValue, formulaVisible: false };
  }

  /** A second operator is ignored, except for one minus before the number that follows. */
  function handleMathOperator(state: CalculatorState, operator: Operator) {
    const before = state.formulaValue || '0';
    const formulaValue = helpers.changeFormula(before, before + operator);
    return formulaValue === before ? state : { ...state, formulaValue, formulaVisible: true };
  }

  function sync(state: CalculatorState, { fractional, isTyped }: SyncPayload) {
    if (focused.isAmountFocused() || focused.isFormulaFocused()) return state;
    const amount = helpers.fromFractional(fractional ?? 0);
    const typed = isTyped ? helpers.convert(state.typed, amount) : undefined;
    const shown = typed?.amount ?? amount;
    // The screen converted what was left of the typed amount in its earlier currency.
    if (shown !== amount) notify(helpers.localize(shown), helpers.localize(amount));
    const text = fieldText(helpers, shown);
    if (text === state.amountValue) return state;
    return { ...state, amountValue: text, formulaValue: text, typed };
  }
}

function reducerAmountChangeFactory(helpers: CalculatorHelpers, notify: Notify) {
  return (state: CalculatorState, text: string): CalculatorState => {
    const amount = helpers.changeAmount(state.amountValue, text);
    if (amount === state.amountValue) return state;

    notify(amount, state.amountValue);
    return {
      ...state,
      amountValue: amount,
      formulaValue: amount,
      typed: helpers.calculate(amount),
    };
  };
}

/** Begins a field with the text that it keeps, so that it renders once when a form opens. */
export const createCalculatorReducerInit =
  (helpers: CalculatorHelpers, fractional?: number | null) =>
  (state: CalculatorState): CalculatorState => {
    const text = fieldText(helpers, helpers.fromFractional(fractional));
    return { ...state, amountValue: text, formulaValue: text };
  };

/** A zero amount is an empty field. */
const fieldText = (helpers: CalculatorHelpers, amount = '') =>
  Number(amount) === 0 ? '' : helpers.localize(amount);
