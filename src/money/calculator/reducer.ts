import type { CalculatorHelpers } from './helpers';
import { Operator } from './operators';

/** The texts of an amount field and of its formula field. */
export type CalculatorState = {
  amountValue: string;
  formulaValue: string;
  formulaVisible: boolean;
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
  | { type: Type['Sync']; payload?: number | null };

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
    const result = helpers.calculate(state.amountValue);
    return result ? { ...state, amountValue: helpers.localize(result) } : state;
  }

  /** An incomplete formula leaves the amount unchanged. */
  function calculateAmount({ amountValue }: CalculatorState, formula: string) {
    const result = helpers.calculate(formula);
    return result === undefined ? amountValue : helpers.localize(result);
  }

  function changeFormula(state: CalculatorState, text: string) {
    if (text === '') {
      notify('', state.amountValue);
      return CALCULATOR_REDUCER_INITIAL_STATE;
    }
    const formulaValue = helpers.changeFormula(state.formulaValue, text);
    const amountValue = calculateAmount(state, formulaValue);
    notify(amountValue, state.amountValue);
    return { ...state, amountValue, formulaValue };
  }

  function handleOperatorEqual(state: CalculatorState) {
    const amountValue = calculateAmount(state, state.formulaValue);
    notify(amountValue, state.amountValue);
    return { amountValue, formulaValue: amountValue, formulaVisible: false };
  }

  /** A second operator is ignored, except for one minus before the number that follows. */
  function handleMathOperator(state: CalculatorState, operator: Operator) {
    const before = state.formulaValue || '0';
    const formulaValue = helpers.changeFormula(before, before + operator);
    return formulaValue === before ? state : { ...state, formulaValue, formulaVisible: true };
  }

  function sync(state: CalculatorState, fractional?: number | null) {
    if (focused.isAmountFocused() || focused.isFormulaFocused()) return state;
    const text = fractional === 0 ? '' : helpers.localize(helpers.fromFractional(fractional));
    return text === state.amountValue ? state : { ...state, amountValue: text, formulaValue: text };
  }
}

function reducerAmountChangeFactory(helpers: CalculatorHelpers, notify: Notify) {
  return (state: CalculatorState, text: string): CalculatorState => {
    const amount = helpers.changeAmount(state.amountValue, text);
    if (amount === state.amountValue) return state;

    notify(amount, state.amountValue);
    return { ...state, amountValue: amount, formulaValue: amount };
  };
}

export const createCalculatorReducerInit =
  (helpers: CalculatorHelpers, fractional?: number | null) =>
  (state: CalculatorState): CalculatorState => {
    const text = helpers.localize(helpers.fromFractional(fractional));
    return { ...state, amountValue: text, formulaValue: text };
  };
