import { renderHook } from '@testing-library/react-native';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { useAlert } from './useAlert';

const alerts = () => renderHook(() => useAlert()).result.current;
const texts = { title: 'Title', body: 'Body', onproceed: 'Do it', cancel: 'Leave it' };

test('a question waits for the answer and for what it starts', async () => {
  const answer = alerts().showAlert('dialog.leave_list', async () => 'left', undefined, true);
  expect(lastAlert()).toMatchObject({
    title: 'Leave list?',
    buttons: [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Leave', style: 'destructive', preferred: true },
    ],
  });
  pressAlertButton('Leave');
  expect(await answer).toBe('left');
});

test('a question fails with the action that its answer started', async () => {
  const answer = alerts().showAlert('dialog.leave_list', () => {
    throw new Error('no');
  });
  pressAlertButton('Leave');
  await expect(answer).rejects.toThrow('no');
});

test.each([
  ['cancels it', () => 'stayed', 'stayed'],
  ['ends it when nothing follows', undefined, undefined],
])('leaving a question without an answer %s', async (_, onCancel, result) => {
  const { showAlert } = alerts();
  const answer = showAlert('dialog.leave_list', () => 'left', undefined, true, true, onCancel);
  lastAlert().onDismiss?.();
  expect(await answer).toBe(result);
});

test('values show as they are', () => {
  const values = { payer: 'Bo <i>', amount: '€ 5' };
  alerts().showAlert('dialog.beneficiary_mark_paid', () => {}, values);
  expect(lastAlert().message).toBe('Did Bo <i> pay you € 5?');
});

test.each([
  ['a notice', () => alerts().showAlert('dialog.network_error'), ['Ok, got it!'], true],
  [
    'a notice that must be confirmed',
    () => alerts().showAlert('dialog.payment_method_success', undefined, undefined, false, false),
    ['OK'],
    false,
  ],
  [
    'a question in ready texts',
    () => alerts().showAlertNoTranslation(texts, () => {}),
    ['Do it', 'Leave it'],
    true,
  ],
  ['an error', () => alerts().showError('Too late'), ['OK'], false],
])('the buttons of %s', (_, show, buttons, canBeLeft) => {
  show();
  expect(lastAlert().buttons.map(({ text }) => text)).toEqual(buttons);
  expect(lastAlert().onDismiss !== undefined).toBe(canBeLeft);
});

test('an error does not keep its caller waiting', async () => {
  expect(await alerts().showError('Too late')).toBeUndefined();
});
