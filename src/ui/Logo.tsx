import Svg, { Circle, Path } from 'react-native-svg';
import { Palette } from './theme/palette';

/** Two payments that meet: each stroke of the Z ends where the other begins. */
export const Logo = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 48 48" aria-hidden>
    <Circle cx={24} cy={24} r={24} fill={Palette.orange[500]} />
    <Path
      d="M15 16h18L15 32h18"
      fill="none"
      stroke={Palette.white[100]}
      strokeWidth={5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
