import { useState } from 'react';
import { uuid } from '@/platform/device/random';
import type { PaymentOpening } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { startCountSelector } from './startedPayments';

/** For a form in which each press pays something new. Pass it on in the params of the payment screen. */
export function usePaymentOpening(): PaymentOpening {
  const startsBefore = useAppSelector(startCountSelector);
  const [opening] = useState(() => ({ formId: uuid(), startsBefore }));
  return opening;
}
