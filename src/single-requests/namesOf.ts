import { truncateNickname } from '@/api/truncateNickname';
import type { SinglePayableProperties } from './rules';

/** The placeholders of the sentences about a payable. */
export const namesOf = ({ spr, originalPayerName }: SinglePayableProperties) => ({
  beneficiaryName: truncateNickname(spr.beneficiaryName),
  payerName: truncateNickname(originalPayerName),
});
