/** The Base58 alphabet, which omits the easily confused 0, O, I and l. */
const DIGITS = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz';
const BASE = BigInt(DIGITS.length);

/** Encodes a UUID in Base58, at most 22 characters. */
export function encodeUuid(uuid: string) {
  const hex = uuid.replace(/[^0-9a-f]/gi, '');
  if (!hex) throw new Error(`"${uuid}" is no UUID.`);

  let short = '';
  let rest = BigInt(`0x${hex}`);
  do {
    short = DIGITS.charAt(Number(rest % BASE)) + short;
    rest /= BASE;
  } while (rest > 0n);
  return short;
}

export function decodeUuid(short: string) {
  const digits = [...short].map((digit) => DIGITS.indexOf(digit));
  if (!digits.length || digits.includes(-1)) throw new Error('Invalid uuidBase58s');

  const value = digits.reduce((sum, digit) => sum * BASE + BigInt(digit), 0n);
  const hex = value.toString(16).padStart(32, '0');
  const uuid = hex.replace(/(.{8})(.{4})(.{4})(.{4})(.+)/, '$1-$2-$3-$4-$5');
  if (uuid.length !== 36) throw new Error(`Invalid uuidBase58: ${uuid}${uuid.length}`);
  return uuid;
}
