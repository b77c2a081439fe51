import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import type { KeyboardScrollViewComponent } from './KeyboardScrollView.web';

// The library measures from the caret, so this has to fit the rest of the field and its error text.
const ROOM_BELOW_CARET = 56;

/** A scroll view that keeps the focused field above the software keyboard. */
export const KeyboardScrollView: KeyboardScrollViewComponent = ({
  accessoryHeight = 0,
  ...props
}) => (
  <KeyboardAwareScrollView
    bottomOffset={accessoryHeight + ROOM_BELOW_CARET}
    extraKeyboardSpace={accessoryHeight}
    keyboardShouldPersistTaps="handled"
    {...props}
  />
);
