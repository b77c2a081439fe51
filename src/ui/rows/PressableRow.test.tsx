import { render, screen } from '@testing-library/react-native';
import { light } from '../theme/light';
import { PressableRow } from './PressableRow';

test('a row with its own background still shows the pressed colour', () => {
  const { selected, pressed } = light.colors.list.item;
  const style = { backgroundColor: selected.background };
  render(<PressableRow style={style} />);
  expect(screen.getByRole('button')).toHaveStyle(style);

  render(<PressableRow style={style} testOnly_pressed />);
  expect(screen.getByRole('button')).toHaveStyle({ backgroundColor: pressed.background });
});
