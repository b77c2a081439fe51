import { createReducer, type UnknownAction } from '@reduxjs/toolkit';
import { random } from '@/platform/device/random';
import {
  DEFAULT_REDUCER_STATE,
  type ShareReducerEntry,
  type ShareReducerState,
  shareDecrementAction,
  shareIncrementAction,
  shareRecalculateAction,
  shareReducerBuilder,
  shareResetAction,
  shareUpdateCurrencyAction,
  shareUpdateFractionalAction,
  shareUpdateShareAction,
} from './shareReducer';

type Editor = ShareReducerState & { description: string };

const reducer = createReducer<Editor>(
  { ...DEFAULT_REDUCER_STATE, description: '' },
  shareReducerBuilder,
);

const divide = shareRecalculateAction({ updateFractional: false });
const divideAfterShare = shareRecalculateAction({ updateFractional: true });

const run = (state: Editor | undefined, ...actions: UnknownAction[]) =>
  actions.reduce<Editor>(reducer, state as Editor);

/** Splits a typed total equally among the members. */
function splitOver(members: string[], fractional: number | null) {
  const factor = (id: string): ShareReducerEntry => ({
    id,
    meta: { type: 'factor', multiplier: 1 },
  });
  const state: Editor = {
    ...DEFAULT_REDUCER_STATE,
    description: '',
    shares: Object.fromEntries(members.map((id) => [id, factor(id)])),
  };
  return run(state, shareUpdateFractionalAction({ fractional }), divideAfterShare);
}

const amountsOf = (state: Editor) =>
  Object.values(state.shares ?? {}).map((share) => share.amount?.fractional);

const exact = (id: string, fractional: number) => shareUpdateShareAction({ id, fractional });

test.each<[string, number, UnknownAction[], number[]]>([
  ['by multiplier', 1000, [shareIncrementAction({ id: 'Cy' })], [250, 250, 500]],
  ['after subtracting exact amounts', 1000, [exact('Ann', 100)], [100, 450, 450]],
  ['into negative shares if exact amounts exceed it', 500, [exact('Ann', 700)], [700, -100, -100]],
])('a total is divided %s', (_, total, changes, amounts) => {
  const state = run(splitOver(['Ann', 'Bob', 'Cy'], total), ...changes, divide);
  expect(amountsOf(state)).toEqual(amounts);
});

test('rupiah are divided without the decimals that they hide', () => {
  const rupiah = run(undefined, shareUpdateCurrencyAction({ currency: 'IDR' }));
  const split = { ...splitOver(['Ann', 'Bob', 'Cy'], null), amount: rupiah.amount };
  const amounts = amountsOf(
    run(split, shareUpdateFractionalAction({ fractional: 5_000_000 }), divide),
  );
  expect(amounts.toSorted()).toEqual([1_666_600, 1_666_700, 1_666_700]);
});

test('leftover units go to random members, one each', () => {
  const draws = Array.from({ length: 50 }, () => amountsOf(splitOver(['Ann', 'Bob', 'Cy'], 1000)));
  expect(new Set(draws.map(String))).toEqual(
    new Set(['334,333,333', '333,334,333', '333,333,334']),
  );
  expect(random).toHaveBeenCalled();
});

test('the member whose multiplier was changed gets no leftover unit', () => {
  const adjustAnn = [
    shareIncrementAction({ id: 'Ann' }),
    shareDecrementAction({ id: 'Ann' }),
    divide,
  ];
  for (let draw = 0; draw < 20; draw++) {
    const state = run(splitOver(['Ann', 'Bob', 'Cy'], 1001), ...adjustAnn);
    expect(amountsOf(state)).toEqual([333, 334, 334]);
  }
  expect(amountsOf(run(splitOver(['Ann'], 1001), ...adjustAnn))).toEqual([1001]);
});

test('the shares add up to the total and differ by at most one unit', () => {
  const members = Array.from({ length: 30 }, (_, index) => `member ${index}`);
  for (const total of [99_999_999, 10_000_001, 29, 1]) {
    const amounts = amountsOf(splitOver(members, total)).map(Number);
    expect(amounts.reduce((sum, amount) => sum + amount)).toBe(total);
    expect(Math.max(...amounts) - Math.min(...amounts)).toBe(1);
  }
});

test('the total is the sum of the exact amounts until the user types a total', () => {
  const cleared = run(splitOver(['Ann', 'Bob'], null), shareResetAction({ multiplier: 0 }), divide);
  expect(amountsOf(cleared)).toEqual([null, null]);
  expect(cleared.metadata).toMatchObject({ hasAnyShares: false, shareCount: 0 });

  const summed = run(cleared, exact('Ann', 300), exact('Bob', 200), divideAfterShare);
  expect(summed.amount.fractional).toBe(500);

  const typed = run(
    summed,
    shareUpdateFractionalAction({ fractional: 900 }),
    divide,
    exact('Ann', 100),
    divideAfterShare,
  );
  expect(typed.amount.fractional).toBe(900);
  expect(amountsOf(typed)).toEqual([100, 200]);
});

test('a member leaves the split and comes back', () => {
  const split = splitOver(['Ann', 'Bob'], 1000);
  const without = run(split, shareDecrementAction({ id: 'Ann' }), divide);
  expect(amountsOf(without)).toEqual([null, 1000]);
  expect(without.metadata.shareCount).toBe(1);
  expect(amountsOf(run(without, shareIncrementAction({ id: 'Ann' }), divide))).toEqual([500, 500]);
});

test('changing the currency keeps the numbers of the total and the shares', () => {
  const yen = run(undefined, shareUpdateCurrencyAction({ currency: 'JPY' }));
  const split = run(
    { ...splitOver(['Ann', 'Bob', 'Cy'], 10), amount: { ...yen.amount, fractional: 10 } },
    exact('Cy', 3),
    divide,
  );
  const state = run(split, shareUpdateCurrencyAction({ currency: 'EUR' }), divide);
  expect(state.amount).toEqual({ fractional: 1000, currency: 'EUR' });
  expect(amountsOf(state)).toEqual([350, 350, 300]);
});

test('recalculating an unchanged split returns the same state, to avoid re-renders', () => {
  const split = run(splitOver(['Ann', 'Bob', 'Cy'], 1000), exact('Cy', 100), divide);
  expect(run(split, divide)).toBe(split);
});
