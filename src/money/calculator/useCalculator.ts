import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import type { TextInput } from 'react-native';
import type { Currency } from '../currencies/table';
import { type CalculatorHelpers, useCalculatorHelpers } from './helpers';
import { Operator, operatorTypedAfter, toFormula } from './operators';
import {
  CALCULATOR_REDUCER_INITIAL_STATE,
  type CalculatorAction,
  CalculatorReducerAction,
  type CalculatorState,
  createCalculatorReducer,
  createCalculatorReducerInit,
} from './reducer';
import { deliverTypedAmounts, useTypingPause } from './typedAmounts';

type InputRef = RefObject<TextInput | null>;
type Fractional = number | null | undefined;
type Dispatch = (action: CalculatorAction) => void;
type Focus = ReturnType<typeof useCalculatorFocusHelpers>;

type CalculatorOptions = {
  amountRef: InputRef;
  formulaRef: InputRef;
  currency: Currency;
  /** Debounced. Gets minor units, or undefined when the text is not an amount. */
  onChange?: (fractional: number | undefined, previous: number | undefined) => void;
  /** The amount in the screen's state. The field syncs to it while it is not focused. */
  initialFractional?: Fractional;
  /**
   * Whether that amount can be the one typed here. Its decimals then come back when the currency
   * is changed from one without decimals. False for a share that the screen has calculated.
   */
  isTyped?: boolean;
};

export type CalculatorBinding = ReturnType<typeof useCalculator>;

/** An amount field with a calculator. Returns the props for its amount and formula inputs. */
export function useCalculator({
  amountRef,
  formulaRef,
  currency,
  onChange,
  initialFractional,
  isTyped = true,
}: CalculatorOptions) {
  const helpers = useCalculatorHelpers(currency);
  const focus = useCalculatorFocusHelpers(amountRef, formulaRef);
  const reportAfterPause = useTypingPause(250);

  const notify = (next: string, previous: string) => {
    if (next === previous) return;
    reportAfterPause(() => onChange?.(helpers.toFractional(next), helpers.toFractional(previous)));
  };
  const reducer = createCalculatorReducer(helpers, focus, notify);

  const [state, setState] = useState(() =>
    createCalculatorReducerInit(helpers, initialFractional)(CALCULATOR_REDUCER_INITIAL_STATE),
  );
  // Not useReducer: React may run a reducer twice, and this one calls `notify`. The reducer is in a
  // ref, because the keyboard bar keeps the `operator` function from when the field got the focus.
  const latest = useRef({ state, reducer });
  useLayoutEffect(() => {
    latest.current.reducer = reducer;
  });
  const dispatch = (action: CalculatorAction) => {
    latest.current.state = latest.current.reducer(latest.current.state, action);
    setState(latest.current.state);
  };

  const followScreen = () =>
    dispatch({
      type: CalculatorReducerAction.Sync,
      payload: { fractional: initialFractional, isTyped },
    });
  const follow = useEffectEvent((_helpers: CalculatorHelpers, _fractional: Fractional) =>
    followScreen(),
  );
  // Also runs when the currency changes, as the same minor units are then formatted differently. A
  // layout effect, so that the earlier amount is not painted once more.
  useLayoutEffect(() => follow(helpers, initialFractional), [helpers, initialFractional]);

  // The formula field can be focused only after it has been rendered.
  useEffect(() => {
    if (state.formulaVisible) formulaRef.current?.focus();
  }, [state.formulaVisible, formulaRef]);

  const { amount, formula, operator } = useCalculatorHandleHelpers(state, dispatch, focus);

  const atFocus = useRef({ text: '', fractional: initialFractional });
  function onFocus() {
    atFocus.current = { text: latest.current.state.amountValue, fractional: initialFractional };
    amount.onFocus();
  }
  /** Catches up with an amount that changed while the field had the focus but nothing was typed. */
  function onBlur() {
    const { text, fractional } = atFocus.current;
    const { amountValue, formulaVisible } = latest.current.state;
    // An operator moves the focus to the formula, which begins with this amount.
    const isUntouched = text === amountValue && !formulaVisible;
    amount.onBlur();
    if (isUntouched && fractional !== initialFractional) {
      followScreen();
    }
  }

  return {
    amountProps: { value: state.amountValue, ref: amountRef, ...amount, onFocus, onBlur },
    formulaProps: { value: state.formulaValue, ref: formulaRef, ...formula },
    formulaVisible: state.formulaVisible,
    operator,
  };
}

// Cleaned like an amount, "12+3" would become 123.
const PASTED_FORMULA = /\d[+*/]\d/;
const SPACES_AND_CURRENCY_SIGNS = /[\s\p{Sc}]/gu;

const useCalculatorFocusHelpers = (amountRef: InputRef, formulaRef: InputRef) => ({
  isAmountFocused: () => amountRef.current?.isFocused() ?? false,
  isFormulaFocused: () => formulaRef.current?.isFocused() ?? false,
  amountFocus: () => amountRef.current?.focus(),
});

function useCalculatorHandleHelpers(
  { amountValue, formulaValue }: CalculatorState,
  dispatch: Dispatch,
  focus: Focus,
) {
  const { AmountChange, AmountFocusChange, FormulaChange, FormulaFocusChange } =
    CalculatorReducerAction;

  function operator(pressed: Operator) {
    dispatch({ type: CalculatorReducerAction.FormulaOperatorChange, payload: pressed });
    if (pressed !== Operator.Equation) return;
    focus.amountFocus();
    deliverTypedAmounts();
  }

  function leave(type: typeof AmountFocusChange | typeof FormulaFocusChange) {
    dispatch({ type, payload: false });
    deliverTypedAmounts();
  }

  return {
    operator,
    amount: {
      onChangeText(text: string) {
        const typed = operatorTypedAfter(amountValue, text);
        const isSign = amountValue === '' && typed === Operator.Subtract;
        const formula = text.replace(SPACES_AND_CURRENCY_SIGNS, '');
        if (typed && !isSign) {
          operator(typed);
        } else if (PASTED_FORMULA.test(toFormula(formula))) {
          dispatch({ type: FormulaChange, payload: formula });
          operator(Operator.Equation);
        } else {
          dispatch({ type: AmountChange, payload: text });
        }
      },
      onFocus: () => dispatch({ type: AmountFocusChange, payload: true }),
      onBlur: () => leave(AmountFocusChange),
    },
    formula: {
      onChangeText(text: string) {
        if (operatorTypedAfter(formulaValue, text) === Operator.Equation) {
          operator(Operator.Equation);
          return;
        }
        dispatch({ type: FormulaChange, payload: text });
        if (text === '') focus.amountFocus();
      },
      onFocus: () => dispatch({ type: FormulaFocusChange, payload: true }),
      onBlur: () => leave(FormulaFocusChange),
    },
  };
}
