import { useDeferredValue, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorMessage } from '@/money/forms/ErrorMessage';
import { STEPPER_OPEN_MS } from '@/money/split/ShareRow';
import { useListTransaction, useScaffold } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import { ParticipantRow } from './ParticipantRow';
import { TransactionTools } from './TransactionTools';

const FIRST_SCREEN_ROWS = 12;

/** The split of an expense or income: the toolbar and a row for every member. */
export function TransactionParticipants() {
  const members = useScaffold((scaffold) => scaffold.members);
  const error = useScaffold(({ errors }) => errors.shares);
  // Not a virtual list: recycling would reorder the fields and hand a focused one to another
  // member. The rows below the first screen are rendered in the background instead.
  const first = members.length > FIRST_SCREEN_ROWS ? members.slice(0, FIRST_SCREEN_ROWS) : members;
  const shown = useDeferredValue(members, first);

  return (
    <View style={styles.column}>
      <TransactionTools />
      {error && (
        <ErrorMessage size={14} lineHeight={18}>
          {error}
        </ErrorMessage>
      )}
      {shown.map(({ id, nickname }) => (
        <ParticipantRow key={id} id={id} name={nickname} />
      ))}
      <StepperTimer />
    </View>
  );
}

/** Closes the open stepper a moment after its last step. */
function StepperTimer() {
  const { dispatchTransaction } = useListTransaction();
  // Every step replaces the share's `meta`, which restarts the timer.
  const lastStep = useScaffold(({ transaction, lastShareId }) =>
    lastShareId ? transaction?.shares[lastShareId]?.meta : undefined,
  );
  useEffect(() => {
    if (!lastStep) return;
    const close = () => dispatchTransaction({ action: TRAction.ResetLastShare });
    const timer = setTimeout(close, STEPPER_OPEN_MS);
    return () => clearTimeout(timer);
  }, [lastStep, dispatchTransaction]);
  return null;
}

const styles = StyleSheet.create({ column: { gap: 12 } });
