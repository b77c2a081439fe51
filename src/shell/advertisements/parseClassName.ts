import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/ui/theme/Theme';

type AnyStyle = ViewStyle & TextStyle & ImageStyle;

const FIXED: Record<string, AnyStyle> = {
  border: { borderWidth: StyleSheet.hairlineWidth },
  flex: { display: 'flex' },
  'flex-col': { flexDirection: 'column' },
  'flex-row': { flexDirection: 'row' },
  'font-medium': { fontWeight: 500 },
  'font-bold': { fontWeight: 700 },
  'justify-center': { justifyContent: 'center' },
  'items-center': { alignItems: 'center' },
};

// For padding and margin, x is vertical and y is horizontal. For borders it is the usual way.
const PROPERTIES: Record<string, string[]> = {
  size: ['width', 'height'],
  w: ['width'],
  h: ['height'],
  p: ['padding'],
  px: ['paddingVertical'],
  py: ['paddingHorizontal'],
  pt: ['paddingTop'],
  pr: ['paddingRight'],
  pl: ['paddingLeft'],
  pb: ['paddingBottom'],
  m: ['margin'],
  mx: ['marginVertical'],
  my: ['marginHorizontal'],
  mt: ['marginTop'],
  mr: ['marginRight'],
  ml: ['marginLeft'],
  mb: ['marginBottom'],
  bg: ['backgroundColor'],
  text: ['fontSize', 'color'],
  flex: ['flex'],
  rounded: ['borderRadius'],
  border: ['borderWidth', 'borderColor'],
  'border-y': ['borderTopWidth', 'borderBottomWidth'],
  'border-x': ['borderLeftWidth', 'borderRightWidth'],
  'border-t': ['borderTopWidth'],
  'border-l': ['borderLeftWidth'],
  'border-r': ['borderRightWidth'],
  'border-b': ['borderBottomWidth'],
};

// Properties that a class may set by their own name. A number in others, such as `transform`,
// would crash on phones.
const OWN_NAME =
  /^(?:\w*(?:[gG]ap|[wW]idth|[hH]eight|Radius|[cC]olor)|(?:margin|padding)\w*|flex(?:Grow|Shrink|Basis)|top|bottom|left|right|start|end|opacity|zIndex|aspectRatio|fontSize|letterSpacing)$/;

/** Converts an advertisement's utility classes to a style object. */
export const parseClassName = (className: string, theme: Theme): AnyStyle =>
  Object.assign({}, ...className.split(/\s+/).map((name) => styleOf(name, theme)));

function styleOf(name: string, theme: Theme) {
  if (Object.hasOwn(FIXED, name)) return FIXED[name];

  // Such as "p-4", "border-t-2" or "dark:bg-[#24463A]".
  const [, mode, utility = ''] = /^(?:([^-:]*):)?(.*)$/.exec(name) ?? [];
  const [first = '', second = '', third] = utility.split('-');
  const twoWords = `${first}-${second}`;
  const hasTwoWords = third !== undefined && Object.hasOwn(PROPERTIES, twoWords);
  const [prefix, value] = hasTwoWords ? [twoWords, third] : [first, second];

  const number = Number.parseInt(value, 10);
  const length = Number.isSafeInteger(number) ? number : undefined;
  // The "dark:" and "light:" prefixes apply only to literal colours.
  const literal = !mode || mode === theme.mode ? /\[([^\]]+)\]/.exec(value)?.[1] : undefined;
  const color = themeColors(theme)[`${prefix}-${value}`] ?? literal;

  const properties = Object.hasOwn(PROPERTIES, prefix)
    ? PROPERTIES[prefix]
    : OWN_NAME.exec(prefix)?.slice(0, 1);
  const style = properties?.map((property) => [property, /color/i.test(property) ? color : length]);
  return Object.fromEntries(style?.filter(([, set]) => set !== undefined) ?? []);
}

const themeColors = ({ colors: { container, label, border } }: Theme): Record<string, string> => ({
  'bg-primary': container.primary.background,
  'bg-secondary': container.secondary.background,
  'bg-tertiary': container.tertiary.background,
  'text-primary': label.primary.foreground,
  'text-secondary': label.secondary.foreground,
  'text-tertiary': label.tertiary.foreground,
  'border-primary': border.primary,
  'border-secondary': border.secondary,
});
