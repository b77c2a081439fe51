/*
 * Draws an avatar inside a segmented ring, with one SVG circle per segment. Each circle shows a
 * single dash and is rotated to its place.
 */
import { range } from 'es-toolkit/math';
import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { useTheme } from '@/ui/theme/useTheme';

const STROKE = 2;

type DashedProgressProps = {
  count: number;
  filled: number;
  size: number;
  profileImageProps: ComponentProps<typeof ProfileImage>;
  style?: StyleProp<ViewStyle>;
};

/** An avatar in a ring of `count` segments, of which the first `filled` are green. */
export function DashedProgress({
  count,
  filled,
  size,
  profileImageProps,
  style,
}: DashedProgressProps) {
  const { success, secondary } = useTheme().colors.label;
  const centre = size / 2;
  // A stroke lies half on either side of its path, so the path moves inwards to stay in the box:
  // size 40 gives radius 19.
  const radius = centre - STROKE / 2;
  const circumference = 2 * Math.PI * radius;
  // The part of the ring that one segment covers. With 4 segments it is 1 / 4.16, about 0.24 of
  // the 0.25 available, and the rest is the gap. A single segment closes the ring.
  const share = count === 1 ? 1 : 1 / (1.04 * count);
  // Clockwise from the top, where the middle of a gap is.
  const startAngle = -90 + ((1 / count - share) / 2) * 360;

  // The blank after each dash is as long as the whole ring, so the dash never repeats.
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <Svg aria-hidden width={size} height={size} style={[StyleSheet.absoluteFill]}>
        {range(count).map((index) => (
          <Circle
            key={index}
            cx={centre}
            cy={centre}
            r={radius}
            fill="none"
            stroke={(index < filled ? success : secondary).foreground}
            strokeWidth={STROKE}
            strokeDasharray={[share * circumference, circumference]}
            transform={`rotate(${startAngle + (index * 360) / count} ${centre} ${centre})`}
          />
        ))}
      </Svg>
      <ProfileImage {...profileImageProps} size={Math.round(0.8 * size)} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
