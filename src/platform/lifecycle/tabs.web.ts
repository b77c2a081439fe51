import { attempt } from 'es-toolkit/util';

/** Receives the messages of this browser's other tabs, and returns how to send them one. */
export type JoinTabs = <Message>(
  onMessage: (message: Message) => void,
) => (message: Message) => void;

/**
 * Runs the task whenever this tab may have missed messages: now, because it was loading, and when the
 * browser takes it out of its back/forward cache.
 */
export type AfterMissedMessages = (task: () => void) => void;

const onReturn = (task: () => void) =>
  addEventListener('pageshow', ({ persisted }) => persisted && task());

export const joinTabs: JoinTabs = (onMessage) => {
  let channel: BroadcastChannel | null;
  const open = () => {
    [, channel] = attempt(() => new BroadcastChannel('zelvanto'));
    if (channel) channel.onmessage = ({ data }) => onMessage(data);
  };
  open();
  onReturn(open);
  // A message would make the browser discard a page in that cache, with all that is typed in it.
  addEventListener('pagehide', () => {
    channel?.close();
    channel = null;
  });
  return (message) => channel?.postMessage(message);
};

export const afterMissedMessages: AfterMissedMessages = (task) => {
  task();
  onReturn(task);
};
