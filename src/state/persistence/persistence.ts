import { createAction, type Reducer, type Store } from '@reduxjs/toolkit';
import { AppState } from 'react-native';
import { reportUnexpected } from '@/api/reportUnexpected';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { afterMissedMessages } from '@/platform/lifecycle/tabs';
import { crashlytics } from '@/platform/services/crashReports';
import { encryptedStorage } from '@/platform/storage/encryptedStorage';
import { SHARED_SETTINGS } from '../sharedChanges';
import type { RootState } from '../types';
import { MIGRATION_VERSION } from './migrations';
import type { Persistor } from './persistor';
import { cutIntoPieces, isSamePiece } from './pieces';
import { retriedWrites } from './retriedWrites';
import { fromParts, fromText, readBack, toParts, toText } from './storedState';
import { userEntry } from './userStorage';

const PAUSE_MS = 1000;

const restore = createAction<Partial<RootState>>('persistence/restore');

export const restorable =
  <State extends object>(reducer: Reducer<State>): Reducer<State> =>
  (state, action) =>
    reducer(state && restore.match(action) ? { ...state, ...action.payload } : state, action);

/** Persisted without delay: what exists only on this device, and a change of account. */
const urgentParts = ({ appSettings, localSettings, advertisement, user }: RootState) => [
  appSettings,
  localSettings,
  advertisement.hides,
  user.id,
];

/** The queue has a storage of its own. It is read from here only as an older version left it. */
const cachedParts = ({ listQueue: _queue, ...state }: RootState) => toParts(state);

export function persistStore(store: Store<RootState>): Persistor {
  const initial = cachedParts(store.getState());
  // A unique key prefix, so that a persisted state that can't be read is never overwritten.
  let name = `root@${Date.now()}`;
  let written = cutIntoPieces(initial);
  let outdated: string[] = [];
  /** Whose data this tab has last read or written. */
  let userId = '';
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function readStoredState() {
    const stored = readBack(await encryptedStorage.readAll('root', fromText), initial, name);
    store.dispatch(restore(fromParts(stored.parts)));
    name = stored.name;
    if (stored.pieces) written = new Map([...written, ...stored.pieces]);
    else outdated = stored.outdated;
    userId = store.getState().user.id;
  }

  async function writeChanges() {
    const state = store.getState();
    const pieces = cutIntoPieces(cachedParts(state));
    if (userId && userId !== state.user.id) {
      // Other browser tabs have stored data of this user, too, and can't store more without that entry.
      outdated.push(`${name}/`, userEntry(userId));
      written = new Map();
      userId = '';
    }
    const changes = new Map<string, string | null>(outdated.map((key) => [key, null]));
    for (const piece of written.keys()) {
      if (!pieces.has(piece)) changes.set(`${name}/${piece}`, null);
    }
    for (const [piece, value] of pieces) {
      if (!isSamePiece(written.get(piece), value))
        changes.set(`${name}/${piece}`, toText(piece, value));
    }
    if (changes.size === 0) return;
    if (!(await encryptedStorage.write(changes, userId && userEntry(userId)))) return;
    written = pieces;
    outdated = [];
    userId = state.user.id;
  }

  /** Takes over the changes of other browser tabs whose messages this one may have missed. */
  async function refreshSettings() {
    for (const [piece, takeOver] of Object.entries(SHARED_SETTINGS)) {
      const [entry] = (await encryptedStorage.readAll(`${name}/${piece}`, fromText)).values();
      if (entry?.version === MIGRATION_VERSION) store.dispatch(takeOver(entry.value as never));
    }
  }

  const write = retriedWrites(writeChanges, 'state');

  function flush() {
    clearTimeout(timer);
    timer = undefined;
    return write();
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
    afterMissedMessages(() => refreshSettings().catch(reportUnexpected));
  }

  const restored = readStoredState()
    .catch((error) => crashlytics.recordError(error, 'stored state not read'))
    .then(writeFromNowOn);
  return { restored, flush };
}
