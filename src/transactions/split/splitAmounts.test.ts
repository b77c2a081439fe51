import { spreadRemainder } from './splitAmounts';

test.each([
  [7, { A: 3, B: 2, C: 2 }],
  [2, { A: 1, B: 1 }],
  [-7, { A: -2, B: -2, C: -3 }],
])('a remainder of %i is spread from the front', (remainder, amounts) => {
  const order = [...'ABC'].map((id) => ({ id, multiplier: 1 }));
  expect(spreadRemainder({}, remainder, order)).toEqual(amounts);
});
