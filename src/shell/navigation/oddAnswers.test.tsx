import { format } from 'node:util';
import { DEMO_SIGN_IN, fillWithHousehold } from '@server/demo/household';
import { idOf } from '@server/demo/idOf';
import { emptyDatabase, type Records } from '@server/store/database';
import { screen } from '@testing-library/react-native';
import { apiClient } from '@/api/apiClient';
import { unconditional } from '@/api/endpoints/requests';
import type { Answer } from '@/api/fetchPipeline';
import { type User, userShape } from '@/api/records/users';
import type { Shape } from '@/api/shape';
import { getListInfoThunk } from '@/lists/thunks';
import { dropCacheThunk } from '@/state/dropCache';
import { updateUser } from '@/state/slices/user';
import type { AppStore } from '@/state/store';
import { openApp } from '@/testing/openApp';
import { sampleParams } from '@/testing/sampleParams';
import { watchCrashReports } from '@/testing/watchCrashReports';
import { type FieldFilter, withOddFields } from '@/testing/withOddFields';
import { navigationRef } from '../routing/navigationRef';
import { loadLaterScreens } from './laterScreen';
import { cards, modals } from './screens';

// Opens every screen with all the odd fields at once that the shapes of its answers let through.

// One test walks through all screens.
jest.setTimeout(300_000);

/** Without these, the terms cover every screen, and the user is on no list. */
const isNeeded = (name: string) => name === 'terms_accepted' || name === 'user_id';

const ODD_FIELDS = {
  none: () => false,
  // Records and their ids stay, so that the screens still draw the values inside them.
  values: (name, field) => Object(field) !== field && !/(^|_)id$/.test(name) && !isNeeded(name),
  all: (name) => !isNeeded(name),
} satisfies Record<string, FieldFilter>;
type Oddness = keyof typeof ODD_FIELDS;

// A missing time is read as 0, which was in 1969 in New York.
const NONSENSE =
  /NaN|undefined|\bnull\b|object Object|Infinity|Invalid Date|\b19(69|70)\b|>10 years/;
const MONEY_OR_PAID = /-?([€$£]|\b[A-Z]{3}\s)\d[\d,.]*\d|\b([Pp]aid|PAID)\b/g;

/** Pickers are slow or need their form below them, and invitation links only lead elsewhere. */
const SKIPPED = /^Choose(?!Beneficiary)|Currency$|^Invitation/;

type Route = { name: string; params?: object };
type Samples = Record<string, object | object[] | undefined>;

const demo = emptyDatabase();
let samples: ReturnType<typeof sampleParams> & { root: Samples; nested: Record<string, Samples> };
let user: User;
let store: AppStore;
let oddness: Oddness = 'none';
const answers = new Map<string, Promise<Answer>>();
const oddAnswers = new Map<string, unknown>();

const oddly =
  <Value,>(shape: Shape<Value>): Shape<Value> =>
  (answer) => {
    const key = oddness + JSON.stringify(answer);
    if (!oddAnswers.has(key))
      oddAnswers.set(key, withOddFields(answer, shape, ODD_FIELDS[oddness]));
    return shape(oddAnswers.get(key));
  };

async function askOnce(key: string, ask: () => Promise<Answer>): Promise<Answer> {
  const asked = answers.get(key) ?? ask();
  answers.set(key, asked);
  const answer = await asked;
  return { ...answer, read: (shape) => answer.read(oddly(shape)) };
}

beforeAll(async () => {
  await Promise.all([fillWithHousehold(demo), loadLaterScreens()]);
  samples = sampleParams(demo);
  user = demo.users.get(idOf(DEMO_SIGN_IN.email)) as User;

  const get = apiClient.get.bind(apiClient);
  const post = apiClient.post.bind(apiClient);
  apiClient.get = (path, options) =>
    askOnce(path, () => get(path, { ...options, ...unconditional }));
  apiClient.post = (path, body, options) =>
    askOnce(path + JSON.stringify(body), () => post(path, body, options));
});

afterEach(() => jest.useRealTimers());

test('no screen crashes, or shows nonsense, another amount or a false "paid"', async () => {
  ({ store } = await openApp({ ...(JSON.parse(JSON.stringify(demo)) as Records), user }));
  jest.useFakeTimers({
    doNotFake: ['setImmediate', 'clearImmediate', 'nextTick', 'queueMicrotask'],
  });

  const problems: string[] = [];
  let screensWithMoney = 0;
  for await (const route of everyRoute()) {
    const report = (problem: string) => problems.push(`${JSON.stringify(route)}: ${problem}`);
    const texts = await open(route, 'values', report);
    if (!moneyIn(texts).some((one) => /\d/.test(one))) continue;

    screensWithMoney++;
    const right = moneyIn(await open(route, 'none', report));
    for (const shown of [texts, await open(route, 'all', report)]) {
      for (const wrong of beyond(right, moneyIn(shown))) report(`shows "${wrong}" too often`);
    }
  }
  expect(problems).toEqual([]);
  expect(screensWithMoney).toBeGreaterThan(30);
});

const routesTo = (names: string[], table: Samples) =>
  names
    .filter((name) => !SKIPPED.test(name))
    .flatMap((name) => [table[name]].flat().map((params): Route => ({ name, params })));

async function* everyRoute() {
  for (const route of routesTo(
    ['SignedIn', ...Object.keys({ ...cards, ...modals })],
    samples.root,
  )) {
    const nested = samples.nested[route.name];
    if (!nested) {
      yield route;
      continue;
    }
    await show(route);
    const names = navigationRef.getRootState()?.routes.at(-1)?.state?.routeNames ?? [];
    for (const { name, params } of routesTo(names, nested)) {
      yield { ...route, params: { ...route.params, screen: name, params } };
    }
  }
}

/** Opens the route on an emptied store, and returns its texts. */
async function open(route: Route, fields: Oddness, report: (problem: string) => void) {
  await reset();
  oddness = fields;
  store.dispatch(dropCacheThunk());
  store.dispatch(updateUser(oddly(userShape)(user) as User));
  const loads = [getListInfoThunk(samples.listId, user.id), ...samples.loadedBefore];
  await Promise.all(loads.map((load) => store.dispatch(load)));

  const crashReports = watchCrashReports();
  await show(route);
  const texts = textsIn(screen.toJSON());
  for (const text of texts) if (NONSENSE.test(text)) report(`shows "${text}"`);
  for (const error of crashReports()) {
    // Finding out what a shape accepts causes these reports.
    if (!String(error).includes('Unreadable record left out')) report(format(error));
  }
  return texts;
}

const untilDrawn = () => new Promise((resolve) => setImmediate(resolve));

/** Above a screen that loads nothing, for those that close themselves. */
function reset(...routes: Route[]) {
  // A copy, because a navigator follows the same `screen` param only once.
  const copies: Route[] = JSON.parse(JSON.stringify(routes));
  navigationRef.resetRoot({ index: copies.length, routes: [{ name: 'DamagedLink' }, ...copies] });
  return untilDrawn();
}

async function show(route: Route) {
  await reset(route);
  // Screens wait up to a second before they fetch, and an answer often leads to the next request.
  for (const pause of [0, 1000, 0, 1000]) {
    await jest.advanceTimersByTimeAsync(pause);
    await Promise.allSettled(answers.values());
    await untilDrawn();
  }
}

type Drawn = ReturnType<typeof screen.toJSON> | string;

/** What is drawn, typed in or read out by a screen reader. */
function textsIn(drawn: Drawn): string[] {
  if (!drawn) return [];
  if (typeof drawn === 'string') return [drawn];
  if (Array.isArray(drawn)) return drawn.flatMap(textsIn);
  const { value, title, accessibilityLabel, 'aria-label': label } = drawn.props;
  const inner = (drawn.children ?? []).flatMap(textsIn);
  return [
    ...[value, title, label ?? accessibilityLabel].filter((text) => typeof text === 'string'),
    ...(drawn.type === 'Text' ? [inner.join('')] : inner),
  ];
}

const moneyIn = (texts: string[]) => texts.flatMap((text) => text.match(MONEY_OR_PAID) ?? []);

/** What is shown more often than it should be. Showing less is no fault. */
function beyond(right: string[], shown: string[]) {
  const times = (one: string, all: string[]) => all.filter((other) => other === one).length;
  return [...new Set(shown)].filter((one) => times(one, shown) > times(one, right));
}
