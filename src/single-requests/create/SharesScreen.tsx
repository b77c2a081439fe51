import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ShareCount } from '@/money/split/ShareCount';
import { STEPPER_OPEN_MS } from '@/money/split/ShareRow';
import { SplitEquallyButton } from '@/money/split/SplitEquallyButton';
import type { SingleScreenProps } from '../screenProps';
import { CreateRequestPage, FormAddParticipants } from './CreateRequestPage';
import { ParticipantShare } from './ParticipantShare';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { shareResetAction, shareResetMetadataIdAction } from './shareReducer';
import { useRequestForm } from './useRequestForm';

/** Splits the request over its participants, and sends it. */
export function SharesScreen({ navigation }: SingleScreenProps<'Shares'>) {
  const contacts = useSinglePaymentRequestSelector((draft) => draft.contacts);
  const form = useRequestForm('split');

  return (
    <CreateRequestPage form={form} onPressCurrency={() => navigation.navigate('ChooseCurrency')}>
      <FormQuickTools />
      {/* Not a virtual list: recycling would hand a focused field to another participant. */}
      {contacts.map(({ container: { id, nickname } }) => (
        <ParticipantShare key={id} control={form.control} id={id} name={nickname} />
      ))}
      <FormAddParticipants onPress={() => navigation.navigate('Participants')} />
      <StepperTimer />
    </CreateRequestPage>
  );
}

function FormQuickTools() {
  const { changeSplit } = useSinglePaymentRequestStore();
  const { shareCount, hasAnyShares } = useSinglePaymentRequestSelector((draft) => draft.metadata);

  return (
    <View style={styles.tools}>
      <ShareCount count={shareCount} />
      <SplitEquallyButton
        hasShares={hasAnyShares}
        onSplitEqually={() => changeSplit(shareResetAction({ multiplier: 1 }))}
        onClear={() => changeSplit(shareResetAction({ multiplier: 0 }))}
        style={styles.reset}
      />
    </View>
  );
}

/** Closes the open stepper a moment after its last step. */
function StepperTimer() {
  const { dispatch } = useSinglePaymentRequestStore();
  // Every step changes the share's `meta`, which restarts the timer.
  const lastStep = useSinglePaymentRequestSelector(({ shares, metadata: { id } }) =>
    id ? shares?.[id]?.meta : undefined,
  );
  useEffect(() => {
    if (!lastStep) return;
    const timer = setTimeout(() => dispatch(shareResetMetadataIdAction()), STEPPER_OPEN_MS);
    return () => clearTimeout(timer);
  }, [lastStep, dispatch]);
  return null;
}

const styles = StyleSheet.create({
  tools: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 8,
  },
  reset: { width: 120 },
});
