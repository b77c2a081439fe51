import { runCheck } from '@/testing/runCheck';

const check = (sources: Record<string, string>) => runCheck('scripts/checkCompiler.mjs', sources);

test('every kind of skip is reported with file, line, function and reason', () => {
  const { status, problems } = check({
    'Ref.web.tsx': `function Count() {
      const count = useRef(0);
      return <Text>{count.current}</Text>;
    }`,
    'suppressed.ts': `const useOnce = (run) => {
      // eslint-disable-next-line react-hooks/exhaustive-deps
      useEffect(run, []);
    };`,
    'unnamed.tsx': 'const themed = (Part) => () => <Part theme={useTheme()} />;',
    'unexplained.ts': "function useNow() { 'use no memo'; return useClock(); }",
    'oldDirective.tsx': "function Line() { 'use no forget'; return <View />; }",
    'wholeFile.tsx': "'use no memo'; const Line = () => <View />;",
  });

  expect(problems).toEqual([
    'Ref.web.tsx:3 Count: Cannot access refs during render',
    expect.stringMatching(/^suppressed.ts:2 useOnce: .*ESLint/),
    expect.stringMatching(/^unnamed.tsx:1 \(anonymous\): calls a hook/),
    expect.stringMatching(/^unexplained.ts:1 useNow: .*needs a comment/),
    expect.stringMatching(/^oldDirective.tsx:1 Line: Skipped/),
    expect.stringMatching(/^wholeFile.tsx:1: .*whole file/),
  ]);
  expect(status).toBe(1);
});

test('compiled functions and explained exceptions pass', () => {
  const source = `const Line = () => <View style={useTheme().line} />;
    function useFirst(value) {
      // Reads a ref while rendering.
      'use no memo';
      return useRef(value).current;
    }`;
  expect(check({ 'fine.tsx': source })).toEqual({ status: 0, problems: [] });
});
