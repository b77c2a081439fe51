import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut, LayoutAnimationConfig } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { Switch } from '@/ui/controls/Switch';
import { Text } from '@/ui/Text';
import type { SingleScreenProps } from '../screenProps';
import { CreateRequestPage, FormAddParticipants } from './CreateRequestPage';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { singlePaymentRequestUpdateVariableAmountAction } from './requestDraft';
import { useRequestForm } from './useRequestForm';

const FADE_MS = 150;

/** Creates an open request, or leads on to the participants of a split one. */
export function CreateSinglePaymentRequestScreen({
  navigation,
}: SingleScreenProps<'CreateSinglePaymentRequest'>) {
  const { t } = useTranslation();
  const { dispatch } = useSinglePaymentRequestStore();
  const isVariableAmount = useSinglePaymentRequestSelector((draft) => draft.isVariableAmount);
  const form = useRequestForm('open');
  const label = t('signed_in.single_payment_request.payer_may_adjust_amount');

  return (
    <CreateRequestPage form={form} onPressCurrency={() => navigation.navigate('ChooseCurrency')}>
      <View style={styles.row}>
        <Text style={styles.label}>{label}</Text>
        <Switch
          aria-label={label}
          value={isVariableAmount}
          onValueChange={(value) => {
            dispatch(singlePaymentRequestUpdateVariableAmountAction(value));
          }}
        />
      </View>
      <LayoutAnimationConfig skipEntering skipExiting>
        <View>
          {!isVariableAmount && (
            <Animated.View entering={FadeIn.duration(FADE_MS)} exiting={FadeOut.duration(FADE_MS)}>
              <FormAddParticipants onPress={() => navigation.navigate('Participants')} />
            </Animated.View>
          )}
        </View>
      </LayoutAnimationConfig>
    </CreateRequestPage>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  label: { flex: 1 },
});
