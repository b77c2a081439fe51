import { Keyboard, StyleSheet } from 'react-native';
import { isRefusal } from '@/api/errors';
import { DEFAULT_CURRENCY } from '@/api/limits';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormPage } from '@/money/forms/AmountFormPage';
import { changePayable } from '@/payables/thunks';
import type { DirectPayParams, InnerScreenProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getPublicProfileContainerByIdSelector } from '@/state/slices/publicProfiles';
import { useFetchOnMount } from '@/state/useFetchOnMount';
import { Button, ButtonVariant } from '@/ui/Button';
import { DirectedAvatars, PayableArrowDirection } from '@/ui/pictures/DirectedAvatars';
import { Text } from '@/ui/Text';
import { PaymentFields } from '../form/PaymentFields';
import { usePaymentForm } from '../form/usePaymentForm';
import { getPublicProfileContainerThunk } from '../publicProfiles';
import { usePaymentMethodSheet } from '../usePaymentMethodSheet';

export function PayScreen({ navigation, route }: InnerScreenProps<DirectPayParams, 'Pay'>) {
  const { userId, currency = DEFAULT_CURRENCY } = route.params;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const appNavigation = useAppNavigation();
  const showError = useFailureToast();
  const user = useAppSelector((state) => state.user);
  const profile = useAppSelector(
    (state) => getPublicProfileContainerByIdSelector(state, userId)?.public_profile,
  );
  const { hasFailed, error, fetch } = useFetchOnMount(getPublicProfileContainerThunk, userId);
  const form = usePaymentForm(currency);
  const { paymentMethodSheet, choosePaymentMethod } = usePaymentMethodSheet();
  const { isSubmitting } = form.formState;

  const pay = form.handleSubmit(async ({ description = '', ...amount }) => {
    Keyboard.dismiss();
    const screen = await choosePaymentMethod();
    if (!screen) return;
    const created = await dispatch(
      changePayable((calls) => calls.createDirectPayableApi(userId, description, amount)),
    ).catch(showError);
    if (created && navigation.isFocused()) {
      const params = { directPayableId: created.direct_payable.id, ...form.opening };
      appNavigation.navigate('Payment', { screen, params });
    }
  });

  const button = (
    <Button
      variant={ButtonVariant.Secondary}
      disabled={!profile || !form.isValid}
      loading={isSubmitting}
      onPress={pay}
    >
      {t('signed_in.payments.choose_method')}
    </Button>
  );

  const missing = isRefusal(error) ? (
    <Text centered style={styles.unknown}>
      {t('errors.not_found')}
    </Text>
  ) : (
    <ListPlaceholder hasFailed={hasFailed} onFetchAgain={fetch} />
  );

  return (
    <>
      <AmountFormPage isBusy={isSubmitting} buttons={button}>
        {profile ? (
          <>
            <DirectedAvatars
              payer={{ userId: user.id, name: t('general.you.default'), avatar: user.avatar }}
              beneficiary={{ userId, name: profile.full_name, avatar: profile.avatar }}
              arrowDirection={PayableArrowDirection.LeftToRight}
              style={styles.avatars}
            />
            <Text centered numberOfLines={1} style={styles.receiver}>
              {t('signed_in.payment.pay_to', { receiver: profile.full_name })}
            </Text>
            <PaymentFields
              form={form}
              autoFocus
              onPressCurrency={() =>
                navigation.navigate('ChooseCurrency', { currency, backRoute: 'Pay' })
              }
            />
          </>
        ) : (
          missing
        )}
      </AmountFormPage>
      {paymentMethodSheet}
    </>
  );
}

const styles = StyleSheet.create({
  avatars: { marginTop: 32 },
  receiver: { marginVertical: 12 },
  unknown: { marginTop: 40 },
});
