import { useRef } from 'react';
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
  // Stays so after a failure, because the request may have arrived all the same.
  const isSent = useRef(false);
  const isOpen = useIsOpen(() => {
    if (isRunning.current) (isSent.current ? onTooLate : onStopped)?.();
  });
  const isStopped = () => !isOpen() && !isSent.current;

  function send() {
    if (!isOpen()) throw new ScreenClosedError();
    isSent.current = true;
  }

  return <Result>(action: (send: () => void) => Promise<Result>) => {
    isRunning.current = true;
    return action(send)
      .then(
        (result) => (isStopped() ? undefined : result),
        (error) => {
          if (isStopped()) return undefined;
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
