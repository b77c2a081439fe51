import { useState } from 'react';
import type { TextInputProps } from 'react-native';

/**
 * The text of an input while an input method (Japanese, Chinese, Korean) is composing it. Show it
 * in place of a cleaned-up value: changing the value aborts the composition and doubles characters.
 */
export type UseComposedText = () => { text?: string; onChange?: TextInputProps['onChange'] };

export const useComposedText: UseComposedText = () => {
  const [text, setText] = useState<string>();
  const [finish] = useState(() => () => setText(undefined));

  return {
    text,
    onChange({ nativeEvent }) {
      const { isComposing, target } = nativeEvent as unknown as InputEvent;
      setText(isComposing ? nativeEvent.text : undefined);
      // react-native-web doesn't pass on `onCompositionEnd`.
      if (isComposing) target?.addEventListener('compositionend', finish, { once: true });
    },
  };
};
