import { use, useRef } from 'react';
import {
  type FieldValues,
  type Path,
  type SubmitErrorHandler,
  type SubmitHandler,
  type UseFormReturn,
  useFormState,
} from 'react-hook-form';
import { ApiError, SignedOutError, ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { failureKey } from '@/localisation/failureKey';
import { useTranslation } from '@/localisation/useTranslation';
import { useIsOpen } from '@/state/useIsOpen';
import { ActionStartContext } from '@/ui/ActionStartContext';
import { deliverTypedAmounts } from '../calculator/typedAmounts';

/** The `onError` tokens for errors that don't belong to a field. */
const GenericErrorKeys = { Base: 'base', Unknown: 'unknown', Api: 'api' } as const;

type Options<Values extends FieldValues, Context, Output> = {
  form: UseFormReturn<Values, Context, Output>;
  /** Maps server field names to form field names, where they differ. */
  mapper?: Record<string, Path<Values>>;
  /** `message` is already translated. `isFieldError` means that a field already shows an error. */
  onError?: (token: string, message: string, isFieldError: boolean) => void;
};

/**
 * Wraps a form so that errors of its submit action are shown on its fields or sent to `onError`.
 */
export function useFormProxy<Values extends FieldValues, Context, Output>({
  form,
  mapper = {},
  onError,
}: Options<Values, Context, Output>) {
  const { t } = useTranslation();
  // `form` keeps its identity as its state changes, so React Compiler would keep stale values.
  const formState = useFormState({ control: form.control });
  const isSubmitting = useRef(false);
  const isOpen = useIsOpen();
  const onActionStart = use(ActionStartContext);

  function handleError(error: unknown) {
    if (error instanceof ZelvantoError) {
      handleZelvantoError(error);
      return;
    }
    reportUnexpected(error);
    if (error instanceof SignedOutError) return;
    const token = error instanceof ApiError ? GenericErrorKeys.Api : GenericErrorKeys.Unknown;
    onError?.(token, t(failureKey(error)), false);
  }

  function handleZelvantoError({ errors, message }: ZelvantoError) {
    const fields = Object.keys(errors).filter((field) => field !== GenericErrorKeys.Base);
    if (fields.length === 0) {
      onError?.(GenericErrorKeys.Base, errors.base?.[0] || message || t('toasts.error'), false);
      return;
    }

    const results = fields.map((field) => {
      const [text = ''] = errors[field] ?? [];
      const path = mapper[field] ?? fieldNamed(field);
      if (!path) return { token: text, message, isFieldError: false };
      form.setError(path, { type: 'server', message: text });
      return { token: path, message: text, isFieldError: true };
    });
    const last = results.at(-1);
    // Nobody sees the fields of a form that was left while it was sent.
    const isFieldError = isOpen() && results.some((result) => result.isFieldError);
    if (last) onError?.(last.token, last.message || t('toasts.error'), isFieldError);
  }

  const fieldNamed = (name: string) =>
    Object.hasOwn(form.getValues(), name) ? (name as Path<Values>) : undefined;

  const handleSubmit =
    (onValid: SubmitHandler<Output>, onInvalid?: SubmitErrorHandler<Values>) =>
    async (event?: Parameters<ReturnType<typeof form.handleSubmit>>[0]) => {
      // The return key can fire twice before the screen re-renders as busy.
      if (isSubmitting.current) return;
      onActionStart();
      deliverTypedAmounts();
      const submit = form.handleSubmit(async (values, submitEvent) => {
        try {
          await onValid(values, submitEvent);
        } catch (error) {
          handleError(error);
        }
      }, onInvalid);
      isSubmitting.current = true;
      await submit(event).finally(() => {
        isSubmitting.current = false;
      });
    };

  return { ...form, formState, handleSubmit };
}
