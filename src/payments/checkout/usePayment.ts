import { useEffect, useEffectEvent, useState } from 'react';
import { FundingOptionStatus } from '@/api/entities/enumerations';
import { isRefusal } from '@/api/errors';
import type {
  BeneficiaryAccount,
  FundingOptionContainer,
  MethodFundingOptions,
} from '@/api/records/fundingOptions';
import { useTranslation } from '@/localisation/useTranslation';
import { untilInFront } from '@/shell/routing/onceInFront';
import type { PaymentParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch } from '@/state/hooks';
import type { AppThunk } from '@/state/types';
import { useAlert } from '@/ui/dialogs/useAlert';
import type { PaymentMethod } from '../paymentMethods';
import type { Payee } from '../usePaymentDialog';
import { getPaymentBasisThunk } from './paymentBasis';

export type PreparedPayment = {
  payee: Payee;
  beneficiaryAccount: BeneficiaryAccount | null;
  /** In the server's order; the first is the default. */
  options: [FundingOptionContainer, ...FundingOptionContainer[]];
};

type Preparation = {
  loading: boolean;
  info?: PreparedPayment;
  refusal?: FundingOptionStatus;
  /** There was no answer, so asking again may help. */
  canRetry?: boolean;
};

type Offer = { payee: Payee; entry: MethodFundingOptions };

const getOfferThunk =
  (params: PaymentParams, method: PaymentMethod): AppThunk<Promise<Offer>> =>
  async (dispatch, _getState, { createFundingOptionsApi }) => {
    const payee = await dispatch(getPaymentBasisThunk(params));
    const { funding_options } = await createFundingOptionsApi(payee.userId, payee.amount);
    return { payee, entry: funding_options[method] };
  };

type Options = {
  params: PaymentParams;
  method: PaymentMethod;
  /** Called when the server offers no way to pay, unless that is an error of the provider. */
  onRefusal: (status: FundingOptionStatus, payee: Payee) => unknown;
  /** Closes the screen after the alert about such an error. */
  onClose: () => void;
};

/** Asks the server how this can be paid, when the screen opens and on `retry`. */
export function usePayment({ params, method, onRefusal, onClose }: Options) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const root = useAppNavigation();
  const { showAlertNoTranslation } = useAlert();
  const showError = useFailureToast();
  const [preparation, setPreparation] = useState<Preparation>({ loading: true });
  const { loading } = preparation;

  const getOffer = useEffectEvent(() => dispatch(getOfferThunk(params, method)));

  const accept = useEffectEvent(async ({ payee, entry }: Offer) => {
    const { status, status_message, beneficiary_account, available_options } = entry;
    const [first, ...others] = available_options;
    if (status === FundingOptionStatus.Ok && first) {
      const options: PreparedPayment['options'] = [first, ...others];
      const info = { payee, beneficiaryAccount: beneficiary_account, options };
      return setPreparation({ loading: false, info });
    }
    const refusal =
      status === FundingOptionStatus.Ok ? FundingOptionStatus.BeneficiaryNoAccount : status;
    setPreparation({ loading: false, refusal });
    await untilInFront(root);
    if (refusal !== FundingOptionStatus.Error) return onRefusal(refusal, payee);

    const body = status_message ?? t('toasts.api_error.generic_error');
    const texts = { title: t('errors.title'), body, onproceed: t('general.ok') };
    return showAlertNoTranslation(texts, onClose, true, false);
  });

  const fail = useEffectEvent((error: unknown) => {
    setPreparation({ loading: false, canRetry: !isRefusal(error) });
    showError(error);
  });

  useEffect(() => {
    if (!loading) return;
    let isOpen = true;
    getOffer()
      .then((offer) => isOpen && accept(offer))
      .catch((error) => isOpen && fail(error));
    return () => {
      isOpen = false;
    };
  }, [loading]);

  return { ...preparation, retry: () => setPreparation({ loading: true }) };
}
