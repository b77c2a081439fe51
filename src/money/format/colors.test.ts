import type { PayableState, PaymentState } from '@/api/entities/enumerations';
import { light } from '@/ui/theme/light';
import {
  Colors,
  formatPaymentStatusColor,
  formatPaymentStatusColorV2,
  formatTextColorV3,
} from './colors';

const { amount, status } = light.colors.label;

test('the deleted, neutral and settled colours take priority over the sign colour', () => {
  expect(formatTextColorV3(amount, -5, true, true, true)).toBe(amount.deleted);
  expect(formatTextColorV3(amount, -5, false, true, true)).toBe(amount.normal);
  expect(formatTextColorV3(amount, -5, false, true)).toBe(amount.settled);
  expect(formatTextColorV3(amount, -5)).toBe(amount.negative);
  expect(formatTextColorV3(amount, 5)).toBe(amount.positive);
  expect(formatTextColorV3(amount, 0)).toBe(amount.normal);
});

test.each<[PayableState | undefined, PaymentState | undefined, keyof typeof status, string]>([
  [undefined, undefined, 'normal', Colors.fifth],
  ['unpaid', undefined, 'pending', Colors.warn],
  ['marked', undefined, 'paid', Colors.fifth],
  ['deleted', undefined, 'normal', Colors.decline],
  ['unpaid', 'processing', 'pending', Colors.warn],
  ['unpaid', 'cancelled', 'failed', Colors.decline],
  ['unpaid', 'paid', 'paid', Colors.fifth],
])(
  'the colours of a payable that is %s with a payment that is %s',
  (payable, payment, name, color) => {
    expect(formatPaymentStatusColorV2(status, false, payable, payment)).toBe(
      status[name].foreground,
    );
    expect(formatPaymentStatusColor(payable, payment)).toBe(color);
  },
);

test('reversed, declined and marked-as-paid take priority over the payment state', () => {
  const colorAfter = (...times: (number | null)[]) =>
    formatPaymentStatusColorV2(status, false, 'unpaid', 'processing', ...times);
  expect(colorAfter(1, 1, 1)).toBe(status.reversed.foreground);
  expect(colorAfter(1, 1, null)).toBe(status.failed.foreground);
  expect(colorAfter(null, 1, null)).toBe(status.paid.foreground);
});
