/*
 * Puts a link-coloured Text inside a PressableOpacity. Size, line height and centring go to the
 * text, and everything else to the pressable, where it is spread last and can replace the role or
 * hitSlop.
 */
import type { ComponentProps, ReactNode } from 'react';
import { HIT_SLOP } from './hitSlop';
import { PressableOpacity } from './PressableOpacity';
import { Text, type TextProps } from './Text';

type TextLinkProps = ComponentProps<typeof PressableOpacity> &
  Pick<TextProps, 'size' | 'lineHeight' | 'centered'> & { children: ReactNode };

/** A standalone text link with an enlarged touch area. */
export function TextLink({ size, lineHeight, centered, children, ...props }: TextLinkProps) {
  return (
    <PressableOpacity role="link" hitSlop={HIT_SLOP} {...props}>
      <Text size={size} lineHeight={lineHeight} color="link" centered={centered}>
        {children}
      </Text>
    </PressableOpacity>
  );
}
