import type { catalogue } from './catalogues/en';

type English = typeof catalogue;

export type TextKey = keyof English;

/** A catalogue in another language. It has every key of the English one. */
export type Catalogue = { readonly [Key in TextKey]: Shown<English[Key]> };

/** The type of a key's text: a string, or an array of strings. */
export type TextOf<Key extends TextKey> = Shown<English[Key]>;

type Shown<Text> = Text extends string ? string : readonly string[];

type PlaceholderIn<Text> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? (Name extends `- ${infer Bare}` ? Bare : Name) | PlaceholderIn<Rest>
  : never;

type TagIn<Text> = Text extends `${string}<${infer Tag}>${infer Rest}`
  ?
      | (Tag extends `/${string}` ? never : Tag extends `${infer Name} ${string}` ? Name : Tag)
      | TagIn<Rest>
  : never;

/** The names of the `{{placeholders}}` in a key's text. */
export type Placeholder<Key extends TextKey> = PlaceholderIn<English[Key]>;

/** The names of the tags in the text of a key. */
export type TagName<Key extends TextKey> = TagIn<English[Key]>;

/** The keys of texts without placeholders. */
export type PlainKey = {
  [Key in TextKey]: English[Key] extends string
    ? [Placeholder<Key>] extends [never]
      ? Key
      : never
    : never;
}[TextKey];

export type Values<Key extends TextKey> = Record<Placeholder<Key>, string | number>;

/** The arguments after a key: its values, or none when its text has no placeholders. */
export type ValuesArgument<Key extends TextKey> = [Placeholder<Key>] extends [never]
  ? []
  : [values: Values<Key>];
