import type { TextKey, Values } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { showPlatformAlert } from '@/platform/views/alert';
import type { AlertButton } from '@/platform/views/alert.web';
import { useIsSameUser } from '@/state/useIsSameUser';

/** The common prefix of an alert's text keys ".title", ".body", ".cta" and ".cancel". */
type AlertKey = {
  [Key in TextKey]: Key extends `${infer Family}.title`
    ? `${Family}.body` extends TextKey
      ? Family
      : never
    : never;
}[TextKey];

type Action = () => unknown;

type Answer = Omit<AlertButton, 'onPress'> & { action?: Action };

type AlertTexts = { title: string; body: string; onproceed?: string; cancel?: string };

/** Shows modal alerts. The promise resolves with the result of the pressed button's action. */
export function useAlert() {
  const { t, exists } = useTranslation();
  const isSameUser = useIsSameUser();
  const textOf = t as (key: string, values?: object) => string;

  function showAlert<Key extends AlertKey>(
    key: Key,
    onConfirm?: Action,
    values?: Values<`${Key}.title` | `${Key}.body`>,
    destructive = false,
    cancelable = true,
    onCancel?: Action,
  ) {
    const answers: Answer[] = [];
    if (cancelable) {
      const text = exists(`${key}.cancel`) ? textOf(`${key}.cancel`) : t('general.cancel');
      answers.push({ text, style: 'cancel', action: onCancel });
    }
    if (onConfirm) answers.push(confirmation(textOf(`${key}.cta`), onConfirm, destructive));
    return ask(textOf(`${key}.title`, values), textOf(`${key}.body`, values), answers, cancelable);
  }

  function showAlertNoTranslation(
    { title, body, onproceed = '', cancel = '' }: AlertTexts,
    onConfirm?: Action,
    destructive = false,
    cancelable = true,
  ) {
    const answers: Answer[] = [];
    if (onConfirm) answers.push(confirmation(onproceed, onConfirm, destructive));
    if (cancelable) answers.push({ text: cancel, style: 'cancel' });
    if (answers.length === 0) answers.push({ text: t('general.ok'), style: 'cancel' });
    return ask(title, body, answers, cancelable);
  }

  /** Resolves immediately, without waiting for the user. */
  async function showError(message: string) {
    const answer: Answer = { text: t('general.ok'), style: 'default', preferred: true };
    // The server can refuse something with an empty message.
    ask(t('errors.title'), message || t('toasts.error'), [answer], false);
  }

  function ask(title: string, message: string, answers: Answer[], cancelable: boolean) {
    if (answers.length === 0) answers.push({ text: t('general.ok'), style: 'default' });
    return new Promise<unknown>((resolve) => {
      const buttons = answers.map(({ action, ...button }) => ({
        ...button,
        onPress: () => resolve(run(action)),
      }));
      const cancelButton = buttons.find(({ style }) => style === 'cancel');
      const onDismiss = cancelable ? cancelButton?.onPress : undefined;
      if (isSameUser()) showPlatformAlert({ title, message, buttons, onDismiss });
    });
  }

  return { showAlert, showAlertNoTranslation, showError };
}

const confirmation = (text: string, action: Action, destructive: boolean): Answer => ({
  text,
  style: destructive ? 'destructive' : 'default',
  preferred: true,
  action,
});

// Async, so that an action that throws synchronously also rejects the promise.
const run = async (action?: Action) => action?.();
