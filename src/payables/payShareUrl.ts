import { decodeUuid, encodeUuid } from '@/payments/shortUuid';

export const PayShareUrlType = { Unknown: -1, SinglePaymentRequest: 0 } as const;
export type PayShareUrlType = (typeof PayShareUrlType)[keyof typeof PayShareUrlType];

/** The path of a public payment link. */
export const encodePayShareUrl = (type: PayShareUrlType, uuid: string, language: string) =>
  `/pay/${type}/${encodeUuid(uuid)}?lang=${language}`;

/** Returns the type, id and language of a payment link; the type is `Unknown` if it is invalid. */
export function decodePayShareUrl(path: string): [type: number, uuid: string, language: string] {
  const [, type, short] = path.match(/^\/pay\/(\d)\/([0-9a-z]+)/i) ?? [];
  const [, language] = path.match(/lang=([^&]*)/) ?? [];
  try {
    if (type && short && language !== undefined) return [Number(type), decodeUuid(short), language];
  } catch {
    // The id is not a valid Base58 UUID, for example because of a typo.
  }
  return [PayShareUrlType.Unknown, '', ''];
}
