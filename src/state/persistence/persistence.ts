import { createAction, type Reducer, type Store } from '@reduxjs/toolkit';
import { AppState } from 'react-native';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { crashlytics } from '@/platform/services/crashReports';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import type { RootState } from '../types';
import { fromParts, readBack, toParts, toText } from './storedState';

const PAUSE_MS = 1000;

export type Persistor = {
  /** Resolves once the persisted state is restored or has failed to load. Never rejects. */
  restored: Promise<void>;
  /** Persists pending changes now instead of after the usual delay. */
  flush: () => Promise<void>;
};

const restore = createAction<Partial<RootState>>('persistence/restore');

export const restorable =
  <State extends object>(reducer: Reducer<State>): Reducer<State> =>
  (state, action) =>
    reducer(state && restore.match(action) ? { ...state, ...action.payload } : state, action);

/** Persisted without delay: data that exists only on this device, and the signed-in user. */
const urgentParts = ({ listQueue, appSettings, advertisement, user }: RootState) => [
  listQueue,
  appSettings,
  advertisement.hides,
  user,
];

export function persistStore(store: Store<RootState>): Persistor {
  const initial = toParts(store.getState());
  // A unique key prefix, so that a persisted state that can't be read is never overwritten.
  let name = `root@${Date.now()}`;
  let written = initial;
  let outdated: string[] = [];
  let lastWrite = Promise.resolve();
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function readStoredState() {
    const stored = readBack(await encryptedStorage.readAll(), initial, name);
    store.dispatch(restore(fromParts(stored.parts)));
    name = stored.name;
    if (stored.isStored) written = new Map([...initial, ...stored.parts]);
    else outdated = stored.outdated;
  }

  async function writeChanges() {
    const parts = toParts(store.getState());
    const gone = [...written.keys()].filter((part) => !parts.has(part));
    const changed = [...parts].filter(([part, value]) => written.get(part) !== value);
    const changes = new Map<string, string | null>([
      ...outdated.map((key) => [key, null] as const),
      ...gone.map((part) => [`${name}/${part}`, null] as const),
      ...changed.map(([part, value]) => [`${name}/${part}`, toText(value)] as const),
    ]);
    if (changes.size === 0) return;
    await encryptedStorage.write(changes);
    written = parts;
    outdated = [];
  }

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    lastWrite = lastWrite
      .then(writeChanges)
      // `written` is not updated, so the next flush retries these changes.
      .catch((error) => crashlytics.recordError(error, 'state not stored'));
    return lastWrite;
  }

  function writeFromNowOn() {
    let urgent = urgentParts(store.getState());
    const onChange = () => {
      const before = urgent;
      urgent = urgentParts(store.getState());
      if (urgent.some((part, index) => part !== before[index])) flush();
      else timer ??= setTimeout(() => afterInteractions(flush), PAUSE_MS);
    };
    store.subscribe(onChange);
    AppState.addEventListener('change', (state) => state !== 'active' && flush());
    onChange();
  }

  const restored = readStoredState()
    .catch((error) => crashlytics.recordError(error, 'stored state not read'))
    .then(writeFromNowOn);
  return { restored, flush };
}
