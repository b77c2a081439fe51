export const QueueListItemState = {
  Ok: 'ok',
  /** Waiting to be sent. */
  Pending: 'pending',
  /** Rejected by the server; not retried until the user edits it. */
  Error: 'error',
  /** Rejected together with its list, which would have shown it. The user has yet to be told. */
  Unreported: 'unreported',
  /**
   * An edit or a deletion of a transaction that can no longer be changed. Not shown; the user has yet to be
   * told.
   */
  Void: 'void',
  /** A new transaction that the user has deleted, but that may have reached the server. */
  Deleted: 'deleted',
} as const;
export type QueueListItemState = (typeof QueueListItemState)[keyof typeof QueueListItemState];

/** An entry of the offline queue: one user's change to one list, not yet saved on the server. */
export type ListQueueItem<Payload = unknown> = {
  queue_id: string;
  user_id: string;
  list_id: string;
  status: QueueListItemState;
  /** When it was queued or last updated, in milliseconds. */
  created: number;
  /** It was unreadable at some start, so the item may have been changed without knowing of it. */
  isRecovered?: boolean;
  payload: Payload;
};
