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
  const stage = useRef<'idle' | 'unsent' | 'sent'>('idle');
  const isOpen = useIsOpen(() => {
    if (stage.current === 'unsent') onStopped();
    if (stage.current === 'sent') onTooLate?.();
  });
  const isStopped = () => !isOpen() && stage.current === 'unsent';

  function send() {
    if (!isOpen()) throw new ScreenClosedError();
    stage.current = 'sent';
  }

  return <Result>(action: (send: () => void) => Promise<Result>) => {
    stage.current = 'unsent';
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
        stage.current = 'idle';
      });
  };
}
