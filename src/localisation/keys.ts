import type { catalogue } from './catalogues/en';

type English = typeof catalogue;

export type TextKey = keyof English;

/** A catalogue in another language. What it lacks is shown in English. */
export type Catalogue = {
  readonly [Key in TextKey]?: English[Key] extends string ? string : readonly string[];
};

/** What a key gives: a text, or the pieces of one that is shown in pieces. */
export type TextOf<Key extends TextKey> = English[Key] extends string ? string : readonly string[];

type PlaceholderIn<Text> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? (Name extends `- ${infer Bare}` ? Bare : Name) | PlaceholderIn<Rest>
  : never;

/** The names of the values that the text of a key has places for. */
export type Placeholder<Key extends TextKey> = PlaceholderIn<English[Key]>;

export type Values<Key extends TextKey> = Record<Placeholder<Key>, string | number>;

/** The arguments that follow a key: its values, or nothing when its text has no places for any. */
export type ValuesArgument<Key extends TextKey> = [Placeholder<Key>] extends [never]
  ? []
  : [values: Values<Key>];
