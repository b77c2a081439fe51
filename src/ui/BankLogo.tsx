import { BankId, BankName } from '@/api/entities/banks';
import { NameTile } from './NameTile';

const names = new Map<string, string>(
  Object.entries(BankId).map(([bank, id]) => [id, BankName[bank as keyof typeof BankName]]),
);

/** A bank that the app doesn't know, or none, has the tile of any bank. */
export const BankLogo = ({ bankId, size }: { bankId?: string | null; size: number }) => (
  <NameTile name={names.get(bankId ?? '') ?? BankName.GENERIC} size={size} />
);
