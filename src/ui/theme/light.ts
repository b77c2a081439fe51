/*
 * Assembles the light theme and at the same time sets the shape of both themes, since `Theme` is
 * derived from `typeof light`. Adding, renaming or removing a colour name here changes that type,
 * and `dark.ts` stops compiling until it gets the same edit. Code that uses a theme asks for a
 * place and a state, as `ToggleContent` does with `colors.container.highlight.background`, so the
 * two themes can give the same name quite different shades.
 */
import { baseTheme } from './baseTheme';
import { Palette } from './palette';

/**
 * The shades are read once, when the module loads. The theme is then a constant, and a switch of
 * appearance swaps the whole object instead of changing colours inside it.
 */
const { white, black, apple, yellow, orange, blue, green, red, purple } = Palette;

/**
 * For the primary container, rows and the segmented control. Tags, the formula container and the
 * text field name `white[300]` themselves, so they have to be edited too if they should go on
 * matching. `{ background }` below is shorthand: the constant's name is also the key, and renaming
 * one without the other breaks the type.
 */
const background = white[300];
/**
 * For the secondary container, list items, the border of a notification and the centre of an
 * unselected radio button. The tertiary and white containers and the tertiary icon name
 * `white[100]` themselves.
 */
const elevatedBackground = white[100];
/**
 * Used for `border.primary`, and through it for the borders that the navigation theme draws. The
 * separator of the segmented control has the same shade but names `white[600]` itself.
 */
const hairline = white[600];
/**
 * Shared by `border.secondary`, the text field, the calculator and the accessory. A focused or
 * failing field replaces it with a colour of its own.
 */
const border = white[500];
// The colour of other borders is too faint for the ring of a radio button or check box.
const ring = black[300];
/**
 * For primary and formula labels, section titles, the text of a field and the spinner. The info
 * box names `purple[500]` itself, while in the dark theme it uses this constant, so a change here
 * leaves that box as it is.
 */
const fontPrimary = purple[500];
/**
 * For secondary labels and the normal status. The cursor of a field is `purple[400]` in this
 * theme, while the dark theme gives it the secondary font colour.
 */
const fontSecondary = black[300];
/**
 * The badge and the destructive button have the same red but name it themselves. `state.declined`
 * uses another red, '#FF3B30', so changing this constant does not recolour it.
 */
const error = red[500];

/**
 * `as const` keeps the type of `mode` at 'light'; as a plain string it would not fit the
 * `Appearance` that `Theme` asks for. Some states carry only part of the colours:
 * `calculator.pressed` has a background only and `accessory.pressed` a foreground only, so the
 * type offers nothing else to read there. The numbers under `category` are ids of main categories:
 * `categoryColors` gives '#FF7F41' on '#FFF2EC' for 20000000, but '#593C8F' from `DEFAULT` for an
 * unlisted id such as 12345. A new main category needs an entry in both themes.
 */
export const light = {
  ...baseTheme,
  mode: 'light' as const,
  colors: {
    shadow: { primary: black[900] },
    container: {
      primary: { background },
      secondary: { background: elevatedBackground },
      tertiary: { background: white[100] },
      white: { background: white[100] },
      highlight: { background: blue[500] },
      success: { background: green[500] },
      warning: { background: yellow[500] },
      error: { background: error },
      formula: { background: white[300] },
      offline: { background: yellow[500] },
      initials: { background: white[500] },
      grayscale: { background: white[300] },
      tag: { background: white[300] },
      handle: { background: white[500] },
      row: { background },
      pill: {
        you: { background: purple[100], foreground: white[500] },
        invited: { background: orange[500], foreground: white[100] },
      },
      fab: {
        tertiary: { background: white[500], foreground: black[300] },
        close: { background: purple[700], foreground: white[100] },
      },
      notification: {
        normal: {
          background: black[750],
          foreground: white[100],
          border: elevatedBackground,
        },
      },
      badge: { background: red[500], foreground: white[500] },
    },
    border: { primary: hairline, secondary: border },
    search: {
      normal: { background: white[500], foreground: black[300] },
    },
    searchFilter: {
      normal: { background: blue[100], foreground: blue[500] },
      pressed: { background: blue[500], foreground: white[300] },
      selected: { background: blue[500], foreground: white[300] },
    },
    calculator: {
      normal: { background: apple.keyboard.light, foreground: black[900], border },
      pressed: { background: white[500] },
    },
    accessory: {
      normal: { background: apple.keyboard.light, foreground: blue[500], border },
      pressed: { foreground: blue[300] },
      disabled: { foreground: blue.transparent[15] },
    },
    spinner: {
      normal: { background: fontPrimary },
    },
    segmentedControl: {
      separator: { background: white[600] },
      normal: { background },
      selected: { background: white[100] },
    },
    field: {
      normal: {
        background: white[300],
        foreground: fontPrimary,
        border,
        placeholder: { foreground: black[300] },
        cursor: purple[400],
      },
      multiplier: { background: blue[100] },
      focused: { foreground: blue[500], border: blue[500] },
      disabled: {
        background: white[300],
        foreground: black[300],
        placeholder: { foreground: black[300] },
      },
      error: { border: error, background: red[200] },
      close: { background: black[300], foreground: white[300] },
    },
    label: {
      primary: { foreground: fontPrimary },
      secondary: { foreground: fontSecondary },
      tertiary: { foreground: white[100] },
      highlight: { foreground: blue[500] },
      error: { foreground: error },
      warning: { foreground: yellow[500] },
      success: { foreground: green[500] },
      formula: { foreground: fontPrimary },
      link: { foreground: blue[500] },
      swipe: { foreground: white[100] },
      offline: { foreground: black[900] },
      initials: { foreground: black[300] },
      avatar: { foreground: white[100] },
      tag: { foreground: black[500] },
      status: {
        normal: { foreground: fontSecondary },
        paid: { foreground: green[500] },
        pending: { foreground: yellow[500] },
        failed: { foreground: error },
        reversed: { foreground: '#FF7F41' },
      },
      amount: {
        normal: { background: purple[900], foreground: fontPrimary },
        positive: { background: blue.transparent[15], foreground: blue[500] },
        negative: { background: orange.transparent[15], foreground: orange[500] },
        settled: { background: white[300], foreground: black[300] },
        deleted: { background: white[300], foreground: black[300] },
      },
      disabled: { foreground: black[300] },
    },
    box: {
      info: {
        icon: { foreground: purple[500] },
        primary: { foreground: purple[500] },
        secondary: { foreground: black[300] },
        background: yellow[200],
      },
      warning: {
        icon: { foreground: blue[500] },
        primary: { foreground: purple[500] },
        secondary: { foreground: black[300] },
        border: yellow[500],
        background: yellow[200],
      },
    },
    button: {
      primary: {
        normal: { background: orange[500], foreground: white[100] },
        pressed: { background: orange[400], foreground: white[100] },
        disabled: { background: orange[200], foreground: white.transparent[40] },
      },
      secondary: {
        normal: { background: blue[500], foreground: white[100] },
        pressed: { background: blue[400], foreground: white[100] },
        disabled: { background: blue[200], foreground: white.transparent[40] },
      },
      tertiary: {
        normal: { background: white[100], foreground: purple[500] },
        pressed: { background: white[300], foreground: purple[400] },
        disabled: { background: white[300], foreground: purple.transparent[40] },
      },
      quaternary: {
        normal: { background: purple[100], foreground: white[100] },
        pressed: { background: purple[200], foreground: white[100] },
        disabled: { background: purple[700], foreground: white.transparent[20] },
      },
      destructive: {
        normal: { background: white[100], foreground: red[500] },
        pressed: { background: white[300], foreground: red[600] },
        disabled: { background: white[300], foreground: red.transparent[30] },
      },
      generic_blue: {
        normal: { background: white[300], foreground: blue[500] },
        pressed: { background: white[300], foreground: blue[600] },
        disabled: { background: white[300], foreground: black[300] },
      },
      generic_orange: {
        normal: { background: white[300], foreground: orange[500] },
        pressed: { background: white[300], foreground: orange[600] },
        disabled: { background: white[300], foreground: black[300] },
      },
    },
    tab: {
      indicator: { background: orange[400] },
      badge: { background: blue[500] },
    },
    action: {
      normal: { background: white[100], foreground: black[900] },
      secondary: { background: blue[500], foreground: white[500] },
      disabled: { background: black[300], foreground: white[500] },
    },
    radio: {
      normal: { border: ring, center: elevatedBackground },
      selected: { border: ring, center: blue[500] },
    },
    checkbox: {
      normal: { border: ring, background: '#ffffff00', foreground: '#ffffff00' },
      selected: { border: blue[500], background: blue[500], foreground: white[100] },
      disabled: { border: black[300], background: black[300], foreground: white[100] },
    },
    icon: {
      apple: { foreground: black[900] },
      normal: { overlay: purple.transparent[60] },
      error: { foreground: error },
      pending: { foreground: yellow[500] },
      success: { foreground: green[500] },
      highlight: { foreground: blue[500] },
      primary: { background: orange[400], foreground: white[500] },
      secondary: { background: blue[500], foreground: white[500] },
      tertiary: { background: white[100], foreground: blue[500] },
      camera: {
        normal: { foreground: white[500] },
        secondary: { foreground: blue[500] },
      },
    },
    list: {
      section: { foreground: fontPrimary },
      item: {
        normal: { background: elevatedBackground },
        pressed: { background: white[500] },
        selected: { background: blue[150] },
        selected_you: { background: purple[50] },
      },
      swipe: {
        more: { foreground: white[100], background: '#979797' },
        archive: { foreground: white[500], background: blue[500] },
      },
    },
    state: {
      paid: { background: '#ECF7EF', foreground: '#47B866' },
      pending: { background: '#F5F5F5', foreground: '#A5A5A5' },
      cancelled: { background: '#F5F5F5', foreground: '#A5A5A5' },
      expired: { background: '#F5F5F5', foreground: '#A5A5A5' },
      declined: { background: '#FFEBEA', foreground: '#FF3B30' },
    },
    category: {
      DEFAULT: { foreground: '#593C8F', background: '#EEEBF3' },
      10000000: { foreground: '#2473D5', background: '#E9F1FA' },
      20000000: { foreground: '#FF7F41', background: '#FFF2EC' },
      30000000: { foreground: '#E73F3F', background: '#FCEBEB' },
      40000000: { foreground: '#C9A04C', background: '#FEF9EF' },
      50000000: { foreground: '#593C8F', background: '#EEEBF3' },
      60000000: { foreground: '#47B866', background: '#ECF7EF' },
      999900000: { foreground: '#979797', background: '#F6F6F6' },
    },
  },
};
