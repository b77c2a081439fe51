import { random } from '@/platform/device/random';

/** The items in a random order, every order being as likely as another. */
export const shuffle = <Item>(items: Item[]) =>
  items
    .map((item) => ({ item, place: random() }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);
