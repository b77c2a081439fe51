/*
 * Assembles the dark theme from the shared `baseTheme`, the mode, and a tree of colours named by
 * the part of the screen and its state. Colours that several parts have in common get a name
 * first; the tree then uses these names or takes shades straight from `Palette`. The `Theme` type
 * comes from the light theme, so a new colour name has to be added in both files. `ThemeProvider`
 * hands out this object when `useAppearance` gives 'dark'.
 */
import { baseTheme } from './baseTheme';
import { Palette } from './palette';
import type { Theme } from './Theme';

/**
 * Colour scales are indexed by shade, as in `black[900]`, and some hold a second scale, as in
 * `blue.transparent[15]`. The light theme does without `slack`, which supplies the raised
 * surfaces, borders and fields here.
 */
const { white, black, apple, slack, yellow, orange, blue, green, red, purple } = Palette;

/**
 * For the primary container and also the shadow, which therefore has the same colour as that
 * container. `container.tertiary` and `label.tertiary` name `black[900]` themselves and do not
 * follow a change here.
 */
const background = black[900];
/**
 * For the secondary container, list items and the tertiary icon. The notification's border and the
 * centre of an unselected radio button use it too, so they blend into such a surface.
 * `ThemeProvider` passes the secondary container's colour to the system bars, and
 * `getAppNavigationTheme` uses it for the background and the cards, so a change here reaches
 * beyond the tree below.
 */
const elevatedBackground = slack[800];
/**
 * Used for `border.primary`, which is also the border of the navigation theme. It equals `border`
 * here but not in the light theme.
 */
const hairline = slack[500];
/**
 * For `border.secondary` and the text field. The calculator and the accessory name `black[625]`
 * instead, whereas in the light theme they share this colour.
 */
const border = slack[500];
// The colour of other borders is too faint for the ring of a radio button or check box.
const ring = black[550];
/**
 * Colours not only text but also the spinner and the icon of the info box. The navigation theme
 * takes it through `label.primary` as both its text and its primary colour.
 */
const fontPrimary = white[500];
/**
 * For secondary labels, the normal status and the cursor of a text field. Placeholders and
 * disabled labels have the same shade but name `black[300]` themselves.
 */
const fontSecondary = black[300];
/**
 * Shared by the container, label, icon and field border of an error, and by the failed status. The
 * badge stays on `red[500]` and the destructive button names `red[300]` itself, so neither follows
 * a change here.
 */
const error = red[300];

/**
 * The annotation makes the compiler reject a colour name that is missing here or unknown to the
 * light theme. The spread is shallow, so both themes hold the same `fonts` and `helpers` objects.
 * In '#ffffff00' the last two digits are an alpha of 0, which leaves an unselected check box
 * see-through and its foreground invisible. Pending, cancelled and expired share one pair of
 * colours under `state`, so colour alone does not tell them apart. The same goes for `DEFAULT` and
 * 50000000 under `category`.
 */
export const dark: Theme = {
  ...baseTheme,
  mode: 'dark',
  colors: {
    shadow: { primary: background },
    container: {
      primary: { background },
      secondary: { background: elevatedBackground },
      tertiary: { background: black[900] },
      white: { background: white[100] },
      highlight: { background: blue[500] },
      success: { background: green[500] },
      warning: { background: yellow[500] },
      error: { background: error },
      formula: { background: purple[500] },
      offline: { background: yellow[500] },
      initials: { background: purple[500] },
      grayscale: { background: black[625] },
      tag: { background: purple[500] },
      handle: { background: black[625] },
      row: { background: slack[700] },
      pill: {
        you: { background: purple[100], foreground: white[500] },
        invited: { background: orange[500], foreground: white[100] },
      },
      fab: {
        tertiary: { background: purple[500], foreground: black[300] },
        close: { background: purple[700], foreground: white[100] },
      },
      notification: {
        normal: { background: purple[400], foreground: white[500], border: elevatedBackground },
      },
      badge: { background: red[500], foreground: white[500] },
    },
    border: { primary: hairline, secondary: border },
    search: {
      normal: { background: white[300], foreground: black[300] },
    },
    searchFilter: {
      normal: { background: blue.transparent[15], foreground: blue[200] },
      pressed: { background: blue[500], foreground: white[300] },
      selected: { background: blue[500], foreground: white[300] },
    },
    calculator: {
      normal: { background: apple.keyboard.dark, foreground: white[100], border: black[625] },
      pressed: { background: black[750] },
    },
    accessory: {
      normal: { background: apple.keyboard.dark, foreground: blue[300], border: black[625] },
      pressed: { foreground: blue[500] },
      disabled: { foreground: blue.transparent[15] },
    },
    spinner: {
      normal: { background: fontPrimary },
    },
    segmentedControl: {
      separator: { background: black[600] },
      normal: { background: slack[700] },
      selected: { background: black[625] },
    },
    field: {
      normal: {
        background: slack[700],
        foreground: fontPrimary,
        border,
        placeholder: { foreground: black[300] },
        cursor: fontSecondary,
      },
      multiplier: { background: purple[500] },
      focused: { foreground: blue[500], border: blue[500] },
      disabled: {
        background: purple[500],
        foreground: black[550],
        placeholder: { foreground: black[550] },
      },
      error: { border: error, background: red[800] },
      close: { background: black[300], foreground: slack[700] },
    },
    label: {
      primary: { foreground: fontPrimary },
      secondary: { foreground: fontSecondary },
      tertiary: { foreground: black[900] },
      highlight: { foreground: blue[300] },
      error: { foreground: error },
      warning: { foreground: yellow[500] },
      success: { foreground: green[500] },
      formula: { foreground: fontPrimary },
      link: { foreground: blue[300] },
      swipe: { foreground: white[100] },
      offline: { foreground: purple[900] },
      initials: { foreground: white[500] },
      avatar: { foreground: white[500] },
      tag: { foreground: white[500] },
      status: {
        normal: { foreground: fontSecondary },
        paid: { foreground: green[500] },
        pending: { foreground: yellow[500] },
        failed: { foreground: error },
        reversed: { foreground: '#FF7F41' },
      },
      amount: {
        normal: { background: purple[900], foreground: fontPrimary },
        positive: { background: blue.transparent[15], foreground: blue[200] },
        negative: { background: orange.transparent[15], foreground: orange[400] },
        settled: { background: white.transparent[5], foreground: black[500] },
        deleted: { background: white.transparent[5], foreground: black[500] },
      },
      disabled: { foreground: black[300] },
    },
    box: {
      info: {
        icon: { foreground: fontPrimary },
        primary: { foreground: fontPrimary },
        secondary: { foreground: black[300] },
        background: slack[700],
      },
      warning: {
        icon: { foreground: blue[500] },
        primary: { foreground: purple[500] },
        secondary: { foreground: black[300] },
        border: yellow[200],
        background: yellow[200],
      },
    },
    button: {
      primary: {
        normal: { background: orange[500], foreground: white[100] },
        pressed: { background: orange[700], foreground: white[500] },
        disabled: { background: orange[900], foreground: white.transparent[20] },
      },
      secondary: {
        normal: { background: blue[500], foreground: white[100] },
        pressed: { background: blue[600], foreground: white[500] },
        disabled: { background: blue[900], foreground: white.transparent[20] },
      },
      tertiary: {
        normal: { background: purple[500], foreground: white[100] },
        pressed: { background: purple[600], foreground: white[500] },
        disabled: { background: purple[700], foreground: white.transparent[20] },
      },
      quaternary: {
        normal: { background: purple[100], foreground: white[100] },
        pressed: { background: purple[200], foreground: white[100] },
        disabled: { background: purple[700], foreground: white.transparent[20] },
      },
      destructive: {
        normal: { background: purple[500], foreground: red[300] },
        pressed: { background: purple[600], foreground: red[400] },
        disabled: { background: purple[700], foreground: red.transparent[30] },
      },
      generic_blue: {
        normal: { background: slack[700], foreground: blue[300] },
        pressed: { background: slack[700], foreground: blue[600] },
        disabled: { background: purple[500], foreground: black[550] },
      },
      generic_orange: {
        normal: { background: slack[700], foreground: orange[600] },
        pressed: { background: slack[700], foreground: orange[800] },
        disabled: { background: purple[500], foreground: black[550] },
      },
    },
    tab: {
      indicator: { background: orange[400] },
      badge: { background: blue[500] },
    },
    action: {
      normal: { background: black[700], foreground: white[500] },
      secondary: { background: blue[500], foreground: white[500] },
      disabled: { background: black[300], foreground: white[500] },
    },
    radio: {
      normal: { border: ring, center: elevatedBackground },
      selected: { border: ring, center: white[500] },
    },
    checkbox: {
      normal: { border: ring, background: '#ffffff00', foreground: '#ffffff00' },
      selected: { border: blue[500], background: blue[500], foreground: white[100] },
      disabled: { border: black[500], background: black[500], foreground: white[100] },
    },
    icon: {
      apple: { foreground: white[100] },
      normal: { overlay: purple.transparent[60] },
      error: { foreground: error },
      pending: { foreground: yellow[500] },
      success: { foreground: green[500] },
      highlight: { foreground: blue[300] },
      primary: { background: orange[400], foreground: white[500] },
      secondary: { background: blue[300], foreground: white[500] },
      tertiary: { background: elevatedBackground, foreground: white[100] },
      camera: {
        normal: { foreground: white[500] },
        secondary: { foreground: blue[300] },
      },
    },
    list: {
      section: { foreground: fontPrimary },
      item: {
        normal: { background: elevatedBackground },
        pressed: { background: slack[700] },
        selected: { background: slack[600] },
        selected_you: { background: slack[600] },
      },
      swipe: {
        more: { foreground: white[100], background: '#757575' },
        archive: { foreground: white[500], background: blue[500] },
      },
    },
    state: {
      paid: { background: '#202C28', foreground: '#47B866' },
      pending: { background: '#2A2B2F', foreground: '#979797' },
      cancelled: { background: '#2A2B2F', foreground: '#979797' },
      expired: { background: '#2A2B2F', foreground: '#979797' },
      declined: { background: '#312428', foreground: '#EC6565' },
    },
    category: {
      DEFAULT: { foreground: '#9B8ABC', background: '#292831' },
      10000000: { foreground: '#508FDD', background: '#212834' },
      20000000: { foreground: '#FF9967', background: '#332928' },
      30000000: { foreground: '#EC6565', background: '#312428' },
      40000000: { foreground: '#FBC85F', background: '#322E28' },
      50000000: { foreground: '#9B8ABC', background: '#292831' },
      60000000: { foreground: '#47B866', background: '#202C28' },
      999900000: { foreground: '#979797', background: '#2A2B2F' },
    },
  },
};
