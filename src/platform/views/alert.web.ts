import { useSyncExternalStore } from 'react';

export type AlertButton = {
  text: string;
  style: 'cancel' | 'default' | 'destructive';
  preferred?: boolean;
  onPress?: () => void;
};

export type PlatformAlert = {
  title: string;
  message: string;
  buttons: AlertButton[];
  /** Called when the alert is dismissed without a button. If omitted, it can't be dismissed. */
  onDismiss?: () => void;
};

export type ShowPlatformAlert = (alert: PlatformAlert) => void;

type WaitingAlert = PlatformAlert & { id: number };

// Browser alerts can't have custom buttons, so `AlertDialog` renders this queue, oldest first.
let waiting: WaitingAlert[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function setWaiting(alerts: WaitingAlert[]) {
  waiting = alerts;
  for (const listener of listeners) listener();
}

export const showPlatformAlert: ShowPlatformAlert = (alert) => {
  lastId += 1;
  setWaiting([...waiting, { ...alert, id: lastId }]);
};

export const closeOpenAlert = () => setWaiting(waiting.slice(1));

export const useOpenAlert = () => useSyncExternalStore(subscribe, () => waiting[0]);

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
