import { useState } from 'react';
import { uuid } from '@/platform/device/random';
import type { PaymentOpening } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { startCountSelector } from './startedPayments';

/** For a form that pays something new with each press. What it pays gets this in its params. */
export function usePaymentOpening(): PaymentOpening {
  const startsBefore = useAppSelector(startCountSelector);
  const [opening] = useState(() => ({ formId: uuid(), startsBefore }));
  return opening;
}
