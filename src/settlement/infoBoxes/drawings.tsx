/*
 * Draws the pictures for the explanations of balances and settlements. Each one places people,
 * labels and arrows by hand in a coordinate space that is `WIDTH` wide. `Drawing` puts the arrows
 * into an SVG and lays the avatars and labels over it as absolutely positioned views, so both must
 * use the same points.
 */
import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { DEFAULT_CURRENCY } from '@/api/limits';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { useFormat } from '@/money/format/useFormat';
import { LEFT_TO_RIGHT } from '@/platform/device/layoutDirection';
import { useAppSelector } from '@/state/hooks';
import { Text, type TextColor } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

const PERSON_SIZE = 48;

/** The names are those of the example in the text. */
const EMMA = { name: 'Emma', picture: require('@/assets/img/persona-2.svg') };
const NOAH = { name: 'Noah', picture: require('@/assets/img/persona-1.svg') };

/** A balance of 100 that two payments, or two requests, bring to zero. */
export function MemberBalanceDrawing({ isOwed }: { isOwed: boolean }) {
  const { t } = useTranslation();
  const { positive, negative } = useTheme().colors.label.amount;
  const color = isOwed ? positive : negative;
  const action = t(`signed_in.infobox.image.${isOwed ? 'request' : 'pay'}`);
  // Takes the user's end first in either case and swaps the ends by direction. When the user is
  // owed, the upper arrow runs from [218, 26] to [82, 26], towards them.
  const arrow = (atUser: Point, atPerson: Point) =>
    isOwed ? { from: atPerson, to: atUser } : { from: atUser, to: atPerson };

  // The sums have to add up: 8000 and 2000 cents on the arrows make the balance of 10_000. Only
  // the balance carries a sign, negative when the user has to pay.
  return (
    <Drawing
      height={136}
      arrows={
        <>
          <Arrow {...arrow([82, 26], [218, 26])} color={color.foreground} />
          <Arrow {...arrow([82, 42], [218, 102])} color={color.foreground} />
        </>
      }
    >
      <You at={[50, 26]} />
      <Person {...EMMA} at={[250, 26]} />
      <Person {...NOAH} at={[250, 110]} />
      <Label
        at={[50, 56]}
        width={100}
        text={`${t('signed_in.infobox.image.your_balance')}:\n`}
        sum={isOwed ? 10_000 : -10_000}
        color={color}
      />
      <Label at={[150, 2]} width={150} text={`${action}: `} sum={8000} color={color} />
      <Label at={[150, 106]} width={150} text={`${action}: `} sum={2000} color={color} />
    </Drawing>
  );
}

/** Two debts in a row, and the one payment that replaces them. */
export function SettlementPreviewDrawing() {
  const { t } = useTranslation();
  const { secondary, amount } = useTheme().colors.label;
  const debt = { color: secondary.foreground, isDashed: true };
  const payment = { color: amount.negative.foreground };

  // The dashed arrows are the debts: the user owes Emma 2000 cents and she owes Noah the same. She
  // comes out even, so the solid arrow lets the user pay Noah directly.
  return (
    <Drawing
      height={232}
      arrows={
        <>
          <Arrow from={[112, 184]} via={[52, 164]} to={[46, 92]} {...debt} />
          <Arrow from={[76, 46]} via={[144, 10]} to={[212, 46]} {...debt} />
          <Arrow from={[176, 184]} via={[236, 164]} to={[242, 92]} {...payment} />
        </>
      }
    >
      <Label at={[44, 14]} text={EMMA.name} />
      <Person {...EMMA} at={[44, 60]} />
      <Label at={[244, 14]} text={NOAH.name} />
      <Person {...NOAH} at={[244, 60]} />
      <You at={[144, 186]} />
      <Label at={[144, 214]} text={t('signed_in.infobox.image.you')} />
      <Label at={[32, 154]} sum={2000} color={secondary} />
      <Label at={[144, 4]} sum={2000} color={secondary} />
      <Label at={[256, 154]} sum={2000} color={amount.negative} />
    </Drawing>
  );
}

/**
 * Measured from the top left corner of the drawing, with y growing downwards. The SVG has no view
 * box, so its units match those of the views above it.
 */
type Point = [x: number, y: number];

/** Fits the narrowest phones. */
const WIDTH = 288;

type DrawingProps = { height: number; arrows: ReactNode; children: ReactNode };

// Hidden from screen readers: the text says the same, and the labels make no sense by themselves.
const Drawing = ({ height, arrows, children }: DrawingProps) => (
  <View aria-hidden style={[LEFT_TO_RIGHT, { width: WIDTH, height }]}>
    <Svg width={WIDTH} height={height}>
      {arrows}
    </Svg>
    {children}
  </View>
);

type ArrowProps = { from: Point; via?: Point; to: Point; color: string; isDashed?: boolean };

/**
 * Without `via`, the control point falls on the start and the curve becomes a straight line.
 */
function Arrow({ from, via = from, to, color, isDashed }: ArrowProps) {
  // A quadratic curve arrives in the direction from its control point to its end, so the head is
  // turned by that angle. From [236, 164] to [242, 92] it is atan2(-72, 6), about -85 degrees,
  // which is almost straight up.
  const degrees = (Math.atan2(to[1] - via[1], to[0] - via[0]) * 180) / Math.PI;
  // The head is drawn with its tip at the origin, pointing right. It is rotated around the tip
  // first and then moved to `to`; the other order would swing it away from the end of the line.
  return (
    <G fill="none" stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round">
      <Path d={`M${from} Q${via} ${to}`} strokeDasharray={isDashed ? '4 6' : undefined} />
      <Path d="M-7,-5 L0,0 L-7,5" transform={`translate(${to}) rotate(${degrees})`} />
    </G>
  );
}

/**
 * Turns a middle point into the top left corner that the style needs: [50, 26] gives left 26 and
 * top 2.
 */
const centredAt = ([x, y]: Point) =>
  ({ position: 'absolute', left: x - PERSON_SIZE / 2, top: y - PERSON_SIZE / 2 }) as const;

/**
 * Shows the user's own avatar from the store, unlike the fixed pictures of the example people.
 */
function You({ at }: { at: Point }) {
  const avatar = useAppSelector((state) => state.user.avatar);
  return <Avatar size={PERSON_SIZE} avatar={avatar} style={centredAt(at)} />;
}

const Person = ({ picture, at }: { picture: number; at: Point }) => (
  <Image source={picture} style={[styles.person, centredAt(at)]} />
);

type LabelProps = { at: Point; width?: number; text?: string; sum?: number; color?: TextColor };

/** A text and a sum of cents in `color`. `at` is the middle of the top edge. */
function Label({ at: [x, top], width = 64, text, sum, color }: LabelProps) {
  const { formatAmount } = useFormat();
  // Positions and widths are fixed, so larger system fonts must not scale the text. At the default
  // width of 64, a label at x 32 starts at 0 and one at 256 ends at 288, exactly the edges of the
  // drawing.
  return (
    <Text
      weight="bold"
      size={12}
      centered
      maxFontSizeMultiplier={1}
      style={[styles.label, { left: x - width / 2, top, width }]}
    >
      {text}
      {sum !== undefined && (
        <Text color={color} maxFontSizeMultiplier={1}>
          {formatAmount({ fractional: sum, currency: DEFAULT_CURRENCY })}
        </Text>
      )}
    </Text>
  );
}

const styles = StyleSheet.create({
  person: { width: PERSON_SIZE, height: PERSON_SIZE, borderRadius: PERSON_SIZE / 2 },
  label: { position: 'absolute' },
});
