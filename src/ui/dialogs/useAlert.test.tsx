import { makeUser } from '@server/store/records';
import { act, renderHook } from '@testing-library/react-native';
import { showPlatformAlert } from '@/platform/views/alert';
import { resetUser, updateUser } from '@/state/slices/user';
import { makeStore } from '@/state/store';
import { lastAlert, pressAlertButton } from '@/testing/alerts';
import { withStore } from '@/testing/withStore';
import { useAlert } from './useAlert';

const alerts = (store = makeStore({ persist: false })) =>
  renderHook(() => useAlert(), withStore(store)).result.current;
const texts = { title: 'Title', body: 'Body', onproceed: 'Do it', cancel: 'Leave it' };

test('showAlert resolves with the result of the confirm action', async () => {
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

test('showAlert rejects when the confirm action throws', async () => {
  const answer = alerts().showAlert('dialog.leave_list', () => {
    throw new Error('no');
  });
  pressAlertButton('Leave');
  await expect(answer).rejects.toThrow('no');
});

test.each([
  ['calls onCancel and resolves with its result', () => 'stayed', 'stayed'],
  ['resolves with undefined when there is no onCancel', undefined, undefined],
])('dismissing an alert without a button %s', async (_, onCancel, result) => {
  const { showAlert } = alerts();
  const answer = showAlert('dialog.leave_list', () => 'left', undefined, true, true, onCancel);
  lastAlert().onDismiss?.();
  expect(await answer).toBe(result);
});

test('interpolated values are not escaped or parsed as markup', () => {
  const values = { payer: 'Bo <i>', amount: '€ 5' };
  alerts().showAlert('dialog.beneficiary_mark_paid', () => {}, values);
  expect(lastAlert().message).toBe('Did Bo <i> pay you € 5?');
});

test.each([
  ['a notice', () => alerts().showAlert('dialog.network_error'), ['Ok, got it!'], true],
  [
    'a notice that cannot be dismissed',
    () => alerts().showAlert('dialog.payment_method_success', undefined, undefined, false, false),
    ['OK'],
    false,
  ],
  [
    'a confirmation with already translated texts',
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

test('showError resolves without waiting for the user', async () => {
  expect(await alerts().showError('Too late')).toBeUndefined();
});

test("an alert that comes after the user's logout is not shown", () => {
  const store = makeStore({ persist: false });
  store.dispatch(updateUser(makeUser()));
  const { showError } = alerts(store);
  jest.mocked(showPlatformAlert).mockClear();
  act(() => void store.dispatch(resetUser()));
  showError('Too late');
  expect(showPlatformAlert).not.toHaveBeenCalled();
});
