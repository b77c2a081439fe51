import { format } from 'node:util';
import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
} from '@react-navigation/native';
import { DEMO_SIGN_IN, fillWithHousehold } from '@server/demo/household';
import { idOf } from '@server/demo/idOf';
import { emptyDatabase, type Records } from '@server/store/database';
import { screen, waitFor } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { openApp } from '@/testing/openApp';
import { sampleParams } from '@/testing/sampleParams';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { Spinner } from '@/ui/Spinner';
import { navigationRef } from '../routing/navigationRef';
import { loadLaterScreens } from './laterScreen';
import { cards, modals } from './screens';

// Runs once as iOS and once as Android (jest.config.js), with the phones' own keyboard layout.
jest.unmock('@/platform/input/KeyboardFrame');
jest.unmock('@/platform/input/KeyboardScrollView');
jest.mock('react-native-keyboard-controller', () =>
  jest.requireActual('react-native-keyboard-controller/jest'),
);
// Its Android half looks up native modules as soon as it is imported.
jest.mock('@react-native-community/datetimepicker', () => 'DateTimePicker');

// One test walks through all screens of a nested navigator.
jest.setTimeout(120_000);

type Sample = object | undefined;
type Samples = Record<string, Sample | Sample[]>;

const SAMPLES_FILE = 'src/testing/sampleParams.ts';

const routes = Object.keys({ ...cards, ...modals });

const demo = emptyDatabase();
let samples: ReturnType<typeof sampleParams> & { nested: Record<string, Samples> };
let problems: string[];
let requestsUnderWay = 0;

beforeAll(async () => {
  await Promise.all([fillWithHousehold(demo), loadLaterScreens()]);
  samples = sampleParams(demo);
});

beforeEach(() => {
  problems = [];
  for (const level of ['warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation((...args) => problems.push(format(...args)));
  }
  const { fetch } = globalThis;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    requestsUnderWay++;
    try {
      const answer = await fetch(url, init);
      await answer.clone().arrayBuffer();
      // After these, a screen closes or shows nothing, and nothing of it would be checked.
      if ([403, 404].includes(answer.status)) problems.push(`${answer.status} for ${url}`);
      return answer;
    } finally {
      requestsUnderWay--;
    }
  });
});

describe(`on ${Platform.OS}`, () => {
  test.each(['SignedOut', 'SignedIn', ...routes])('%s opens', async (name) => {
    const crashReports = watchCrashReports();
    const isSignedIn = name !== 'SignedOut';
    const { store } = await openApp({
      ...(JSON.parse(JSON.stringify(demo)) as Records),
      user: isSignedIn ? demo.users.get(idOf(DEMO_SIGN_IN.email)) : null,
    });
    if (isSignedIn) await Promise.all(samples.loadedBefore.map((load) => store.dispatch(load)));
    await untilLoaded();

    const check = async (label: string) => {
      await untilLoaded();
      problems.push(...crashReports().map((error) => format(error)), ...rawTexts(screen.toJSON()));
      if (hasLooseRadio(screen.toJSON())) problems.push('A radio button outside a radiogroup');
      if (problems.length > 0) throw new Error(`${label}:\n${problems.join('\n')}`);
    };
    await visit(rootState, name, samples.root, check, async () => {
      const { name: inFront, state } = rootState().routes.at(-1) ?? {};
      if (inFront !== name || !state) return;
      const nested = samples.nested[name];
      if (!nested) throw new Error(`Add the navigator ${name} to "nested" in ${SAMPLES_FILE}.`);
      for (const inner of state.routeNames ?? []) {
        await visit(nestedState, inner, nested, check);
      }
    });
  });
});

const rootState = () => navigationRef.getRootState() as NavigationState;
const nestedState = () => rootState().routes.at(-1)?.state as NavigationState;

/** Opens a route of this navigator with each of its samples, and restores the navigator. */
async function visit(
  navigator: () => NavigationState,
  name: string,
  table: Samples,
  check: (label: string) => Promise<void>,
  whileOpen?: () => Promise<void>,
) {
  const before = navigator();
  const dispatch = (action: NavigationAction) =>
    navigationRef.dispatch({ ...action, target: navigator().key });

  for (const params of [table[name]].flat()) {
    dispatch(CommonActions.navigate(name, params));
    await check(`${name} ${JSON.stringify(params ?? {})}`);
    await whileOpen?.();
    dispatch(CommonActions.reset(before));
    await check(`Leaving ${name}`);
  }
}

/** Waits for several idle polls in a row, because a response often leads to the next request. */
function untilLoaded() {
  let idlePolls = 0;
  return waitFor(
    () => {
      const isLoading = requestsUnderWay > 0 || screen.UNSAFE_queryAllByType(Spinner).length > 0;
      idlePolls = isLoading ? 0 : idlePolls + 1;
      if (idlePolls < 4) throw new Error(`${navigationRef.getCurrentRoute()?.name} keeps loading.`);
    },
    { interval: 5 },
  );
}

type Drawn = ReturnType<typeof screen.toJSON> | string;

/** Phones don't draw a string outside a `Text`. Browsers do, and Jest doesn't notice. */
function rawTexts(drawn: Drawn): string[] {
  if (!drawn) return [];
  if (typeof drawn === 'string') return [`Text outside a <Text>: "${drawn}"`];
  if (Array.isArray(drawn)) return drawn.flatMap(rawTexts);
  return drawn.type === 'Text' ? [] : (drawn.children ?? []).flatMap(rawTexts);
}

/** Screen readers count the choices of a radio button's group, and arrow keys move within it. */
function hasLooseRadio(drawn: Drawn): boolean {
  if (!drawn || typeof drawn === 'string') return false;
  if (Array.isArray(drawn)) return drawn.some(hasLooseRadio);
  const { role } = drawn.props;
  return role === 'radio' || (role !== 'radiogroup' && (drawn.children ?? []).some(hasLooseRadio));
}
