import { StyleSheet } from 'react-native';
import { dark } from '@/ui/theme/dark';
import { light } from '@/ui/theme/light';
import { parseClassName } from './parseClassName';

const hairline = StyleSheet.hairlineWidth;

test.each([
  ['', {}],
  [' \n ', {}],
  ['p-4  p-8', { padding: 8 }],
  ['px-4 mx-2', { paddingVertical: 4, marginVertical: 2 }],
  ['size-20', { width: 20, height: 20 }],
  ['h-100%', { height: 100 }],
  ['text-14', { fontSize: 14 }],
  ['text-primary', { color: light.colors.label.primary.foreground }],
  ['transform-1 display-0 gap-4', { gap: 4 }],
  ['border', { borderWidth: hairline }],
  ['border-2 border-primary', { borderWidth: 2, borderColor: light.colors.border.primary }],
  ['border-t-2 border-x-3', { borderTopWidth: 2, borderLeftWidth: 3, borderRightWidth: 3 }],
  ['flex font-bold flex-row', { display: 'flex', fontWeight: 700, flexDirection: 'row' }],
  ['gap-8 borderTopColor-[#123456]', { gap: 8, borderTopColor: '#123456' }],
  ['bg-[#FFFFFF] dark:bg-[#000000]', { backgroundColor: '#FFFFFF' }],
  [
    'dark:p-4 dark:bg-primary',
    { padding: 4, backgroundColor: light.colors.container.primary.background },
  ],
  ['rounded bg-[] bg-constructor items-start constructor constructor-x', {}],
])('"%s" in the light theme', (className, style) => {
  expect(parseClassName(className, light)).toEqual(style);
});

test('a literal colour with the "dark:" prefix applies in the dark theme', () => {
  const className = 'bg-[#FFFFFF] dark:bg-[#000000] light:bg-[#FF0000]';
  expect(parseClassName(className, dark)).toEqual({ backgroundColor: '#000000' });
});
