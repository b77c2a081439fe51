import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { commitmentWith } from '@/testing/payables';
import { withStore } from '@/testing/withStore';
import { light } from '@/ui/theme/light';
import { transformPayableItemContainersToListItemSections } from '../sections';
import { PaymentList } from './PaymentList';

jest.useFakeTimers();

test.each([
  [0, [false, false]],
  [1, [true, false]],
  [9, [true, true]],
])('a highlight count of %i leaves out the headings', (highlightCount, expected) => {
  const DAY = 24 * 60 * 60;
  const data = transformPayableItemContainersToListItemSections(
    [5, 4].map((day) => commitmentWith({ id: `${day}`, modified_at: day * DAY })),
  );
  render(
    <PaymentList data={data} highlightCount={highlightCount} onPressPaymentItem={jest.fn()} />,
    withStore(),
  );
  const borders = screen.getAllByRole('button').map(({ props }) => {
    const { borderColor } = StyleSheet.flatten(props.style);
    return borderColor === light.colors.list.item.selected.background;
  });
  expect(borders).toEqual(expected);
});
