import { useRef } from 'react';
import { isRefusal } from '@/api/errors';
import { useIsOpen } from '@/state/useIsOpen';

class ScreenClosedError extends Error {}

type Closing = {
  /** The screen was closed before the press had sent anything. */
  onStopped: () => void;
  /** It was closed after that, and before the outcome is known. */
  onTooLate?: () => void;
};

/**
 * For a press that can't be taken back once it has been sent: until then, closing its screen stops it.
 * The callbacks run as the screen closes. When a slow request has ended, a toast could pass for the
 * outcome of what the user has begun since.
 *
 * Returns a function that runs an action. The action calls `send` right before it sends. The result is
 * undefined if it was stopped.
 */
export function useStoppable({ onStopped, onTooLate }: Closing) {
  const isRunning = useRef(false);
  // Whether a request of this press or of an earlier one was sent and has not been refused.
  const mayHaveArrived = useRef(false);
  const isOpen = useIsOpen(() => {
    if (isRunning.current) (mayHaveArrived.current ? onTooLate : onStopped)?.();
  });
  const isStopped = () => !isOpen() && !mayHaveArrived.current;

  function send() {
    if (!isOpen()) throw new ScreenClosedError();
    mayHaveArrived.current = true;
  }

  return <Result>(action: (send: () => void) => Promise<Result>) => {
    const before = mayHaveArrived.current;
    isRunning.current = true;
    return action(send)
      .then(
        (result) => (isStopped() ? undefined : result),
        (error) => {
          if (isStopped()) return undefined;
          if (isRefusal(error)) mayHaveArrived.current = before;
          if (!(error instanceof ScreenClosedError)) throw error;
          // Only an earlier try had been sent, and it has failed.
          onStopped();
        },
      )
      .finally(() => {
        isRunning.current = false;
      });
  };
}
