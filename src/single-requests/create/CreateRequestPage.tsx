import type { ReactNode } from 'react';
import { useController } from 'react-hook-form';
import { Keyboard, StyleSheet, View } from 'react-native';
import { tId } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { AmountFormPage } from '@/money/forms/AmountFormPage';
import { FormFractional } from '@/money/forms/FormFractional';
import { OFormInput } from '@/money/forms/OFormInput';
import { CurrencySelectInput } from '@/transactions/parts/CurrencySelectInput';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { FallbackTypes, OImagePicker } from '@/ui/pictures/OImagePicker';
import { IconPlate } from '@/ui/rows/IconPlate';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { singlePaymentRequestUpdateDescriptionAction, updateImage } from './requestDraft';
import { shareUpdateFractionalAction } from './shareReducer';
import type { RequestForm } from './useRequestForm';

type CreateRequestPageProps = {
  form: RequestForm;
  onPressCurrency: () => void;
  children: ReactNode;
};

/** The fields that every request has, the screen's own below them, and the create button. */
export function CreateRequestPage({ form, onPressCurrency, children }: CreateRequestPageProps) {
  const { t } = useTranslation();
  const { control, canSubmit, isSubmitting, submit } = form;
  return (
    <AmountFormPage
      isBusy={isSubmitting}
      buttons={
        <Button
          variant={ButtonVariant.Secondary}
          disabled={!canSubmit}
          loading={isSubmitting}
          onPress={submit}
        >
          {t('signed_in.single_payment_request.create_request')}
        </Button>
      }
    >
      <Total control={control} onPressCurrency={onPressCurrency} />
      <Description control={control} />
      {children}
    </AmountFormPage>
  );
}

type FieldProps = Pick<RequestForm, 'control'>;

function Total({ control, onPressCurrency }: FieldProps & { onPressCurrency: () => void }) {
  const { changeSplit } = useSinglePaymentRequestStore();
  const amount = useSinglePaymentRequestSelector((draft) => draft.amount);
  return (
    <View style={styles.row}>
      <FormFractional
        control={control}
        amount={amount}
        onChangeFractional={(fractional = 0) =>
          changeSplit(shareUpdateFractionalAction({ fractional }))
        }
      />
      <CurrencySelectInput
        variant="regular"
        currency={findByIsoOrDefault(amount.currency)}
        onPress={() => {
          // A focused field would not follow the change of currency.
          Keyboard.dismiss();
          onPressCurrency();
        }}
      />
    </View>
  );
}

function Description({ control }: FieldProps) {
  const { t, translateMessage } = useTranslation();
  const { dispatch } = useSinglePaymentRequestStore();
  const description = useSinglePaymentRequestSelector((draft) => draft.description);
  const image = useSinglePaymentRequestSelector((draft) => draft.image);
  const message = useController({ control, name: 'description' }).fieldState.error?.message;
  return (
    <View style={styles.row}>
      <OFormInput
        testID={tId('transaction-what-for')}
        aria-label={t('signed_in.expenses.eg_dinner')}
        placeholder={t('signed_in.expenses.eg_dinner')}
        value={description}
        onChangeText={(text) => dispatch(singlePaymentRequestUpdateDescriptionAction(text))}
        errorMessage={message && translateMessage(message)}
        returnKeyType="done"
        style={styles.description}
      />
      <OImagePicker
        image={image ?? undefined}
        setImage={(picked) => dispatch(updateImage(picked))}
        fallbackType={FallbackTypes.camera}
        size={48}
        squared
        style={styles.picture}
      />
    </View>
  );
}

export function FormAddParticipants({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { field, label } = useTheme().colors;
  return (
    <PressableOpacity onPress={onPress} style={styles.add}>
      <IconPlate color={field.normal.background}>
        <Icon name="add" size={20} color={label.highlight.foreground} />
      </IconPlate>
      <Text color="highlight">{t('signed_in.contact_picker.add_participants')}</Text>
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  description: { flex: 1, marginBottom: 0 },
  picture: { marginTop: 0, marginBottom: 0 },
  add: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
});
