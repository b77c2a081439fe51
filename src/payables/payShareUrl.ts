import { decodeUuid, encodeUuid } from '@/payments/shortUuid';

export const PayShareUrlType = { Unknown: -1, SinglePaymentRequest: 0 } as const;
export type PayShareUrlType = (typeof PayShareUrlType)[keyof typeof PayShareUrlType];

/** The path of a link by which anybody can pay. */
export const encodePayShareUrl = (type: PayShareUrlType, uuid: string, language: string) =>
  `/pay/${type}/${encodeUuid(uuid)}?lang=${language}`;

/** Gives the kind, the id and the language of a link; a link that cannot be read is `Unknown`. */
export function decodePayShareUrl(path: string): [type: number, uuid: string, language: string] {
  const [, type, short] = path.match(/^\/pay\/(\d)\/([0-9a-z]+)/i) ?? [];
  const [, language] = path.match(/lang=([^&]*)/) ?? [];
  try {
    if (type && short && language !== undefined) return [Number(type), decodeUuid(short), language];
  } catch {
    // Whoever typed the link has mixed up a letter.
  }
  return [PayShareUrlType.Unknown, '', ''];
}
