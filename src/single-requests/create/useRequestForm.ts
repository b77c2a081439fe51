import { zodResolver } from '@hookform/resolvers/zod';
import { CommonActions, useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { type Resolver, useForm } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { singlePaymentRequestSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { useStoppable } from '@/shell/routing/useStoppable';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch } from '@/state/hooks';
import type { SingleScreenProps } from '../screenProps';
import { updateSinglePaymentRequestImageThunk } from '../thunks';
import {
  useSinglePaymentRequestSelector,
  useSinglePaymentRequestStore,
} from './RequestDraftProvider';
import { isFilledIn, type RequestKind, requestBodyOf, valuesOf } from './requestDraft';

type Values = ReturnType<typeof valuesOf>;

export type RequestForm = ReturnType<typeof useRequestForm>;

const validate = zodResolver(singlePaymentRequestSchema) as Resolver<Values>;

/** Validates and sends the draft. Its values stay in the store; the form holds only the errors. */
export function useRequestForm(kind: RequestKind) {
  const { t } = useTranslation();
  const navigation = useNavigation<SingleScreenProps<'Shares'>['navigation']>();
  const dispatch = useAppDispatch();
  const { showFailure } = useNotificationToast();
  const showSuccess = useSuccessToast();
  const showError = useFailureToast();
  const { getState, subscribe, sendThunk, startAnew } = useSinglePaymentRequestStore();
  const isComplete = useSinglePaymentRequestSelector((draft) => isFilledIn(draft, kind));
  // "Add participants" stands in the same place, so a second tap on it would send the request before
  // its shares were seen.
  const canSubmit = useWasSeen() && isComplete;

  const { control, formState, handleSubmit, trigger } = useFormProxy({
    form: useForm<Values>({
      defaultValues: { description: '' },
      resolver: (_values, ...rest) => validate(valuesOf(getState(), kind), ...rest),
      reValidateMode: 'onSubmit',
    }),
    mapper: { amount: 'amount.fractional' },
    onError: useFormFailureToast(),
  });
  const runStoppable = useStoppable({
    onStopped: () => showFailure(t('signed_in.payment_request.request_cancelled')),
  });
  const { isSubmitted, isSubmitting } = formState;
  useEffect(
    () => (isSubmitted ? subscribe(trigger) : undefined),
    [isSubmitted, subscribe, trigger],
  );

  async function create() {
    const draft = getState();
    const singlePaymentRequestId = await runStoppable((send) =>
      dispatch(sendThunk(requestBodyOf(draft, kind), send)),
    );
    if (!singlePaymentRequestId) return;
    if (kind === 'split' || !navigation.isFocused())
      showSuccess(t('signed_in.single_payment_request.request_send'));
    // The request is out. Staying here would invite a second one, and its picture can be added there.
    if (draft.image) {
      await dispatch(
        updateSinglePaymentRequestImageThunk(singlePaymentRequestId, draft.image),
      ).catch(showError);
    }
    // The form leaves the stack, or the back button would lead to it again. The browser's button
    // follows only if the stack keeps its key.
    const routes = [{ name: 'SinglePaymentRequestDetail', params: { singlePaymentRequestId } }];
    navigation.dispatch((stack) => CommonActions.reset({ ...stack, routes, index: 0 }));
    startAnew();
  }

  return { control, canSubmit, isSubmitting, submit: () => handleSubmit(create)() };
}

/** Whether the screen has been in front for a second. */
function useWasSeen() {
  const isFocused = useIsFocused();
  const [wasSeen, setWasSeen] = useState(false);
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => setWasSeen(true), 1000);
    return () => {
      clearTimeout(timer);
      setWasSeen(false);
    };
  }, [isFocused]);
  return wasSeen;
}
