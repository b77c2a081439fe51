import { random } from '@/platform/device/random';

/** Returns the items in a uniformly random order. */
export const shuffle = <Item>(items: Item[]) =>
  items
    .map((item) => ({ item, place: random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);
