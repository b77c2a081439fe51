/*
 * Draws the logo in a square, hidden from screen readers.
 */
import { Image } from 'expo-image';

export const Logo = ({ size }: { size: number }) => (
  <Image
    aria-hidden
    source={require('@/assets/img/logo.svg')}
    style={{ width: size, height: size }}
  />
);
