import { isSameDay } from 'date-fns/isSameDay';
import type { PayableItemContainer } from '@/api/records/payables';
import { getPayableItem } from '@/state/slices/payableItems';

export const PayableItemSectionType = { Heading: 0, Container: 1 } as const;

export type PayableRow =
  | { type: typeof PayableItemSectionType.Heading /** In milliseconds. */; time: number }
  | { type: typeof PayableItemSectionType.Container; container: PayableItemContainer };

function timeOf(container: PayableItemContainer) {
  const item = getPayableItem(container);
  return (('modified_at' in item && item.modified_at) || item.created_at) * 1000;
}

/** Inserts a heading wherever the day of the last change differs from that of the row above. */
export const transformPayableItemContainersToListItemSections = (
  containers: PayableItemContainer[],
) =>
  containers.flatMap((container, index): PayableRow[] => {
    const row = { type: PayableItemSectionType.Container, container };
    const time = timeOf(container);
    const above = containers[index - 1];
    if (above && isSameDay(timeOf(above), time)) return [row];
    return [{ type: PayableItemSectionType.Heading, time }, row];
  });
