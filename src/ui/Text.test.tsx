/*
 * Renders nested texts in the dark theme and checks the style that each level ends up with.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from './Text';
import { dark } from './theme/dark';
import { ThemeContext } from './theme/useTheme';

const { primary, secondary, amount } = dark.colors.label;

test('a nested text inherits the parts of the look that it does not set', () => {
  render(
    <ThemeContext value={dark}>
      <Text>Groceries</Text>
      <Text size={14} color="secondary" centered>
        You owe{' '}
        <Text weight="bold">
          Mila <Text color={amount.negative}>€5</Text>
        </Text>
      </Text>
    </ThemeContext>,
  );
  // The innermost text sets only its colour, so its bold comes from the text around it and its 14
  // from two levels up.
  for (const [text, fontFamily, fontSize, { foreground: color }] of [
    ['Groceries', 'Quicksand-Medium', 16, primary],
    ['Mila €5', 'Quicksand-Bold', 14, secondary],
    ['€5', 'Quicksand-Bold', 14, amount.negative],
  ] as const) {
    expect(screen.getByText(text)).toHaveStyle({ fontFamily, fontSize, color });
  }
  // Centring is set on the outermost text and must pass through the bold one.
  expect(screen.getByText('€5')).toHaveStyle({ textAlign: 'center' });
});
