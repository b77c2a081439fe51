import {
  accessSync,
  constants,
  existsSync,
  mkdirSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs';
import path from 'node:path';
import type { Expense, Income, ListPayment } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import type { ListMember } from '@/api/records/members';
import type {
  Commitment,
  DirectPayable,
  SinglePayable,
  SinglePaymentRequest,
} from '@/api/records/payables';
import type { SplitTemplate } from '@/api/records/splitTemplates';
import type { User } from '@/api/records/users';
import type {
  Account,
  ConnectedAccount,
  FinancialAccountRow,
  Identity,
  Import,
  Invitation,
  ListConfiguration,
  LoggedActivity,
  Mail,
  MailedLink,
  OfferedFunding,
  PaymentRequestRow,
  PaymentRow,
  Picture,
  RegisteredDevice,
  RemovedFriend,
  Session,
  Settle,
  Verification,
} from './rows';
import { Table } from './table';

export type Database = ReturnType<typeof emptyDatabase>;

export const emptyDatabase = () => ({
  users: new Table<User>(),
  accounts: new Table<Account>(),
  sessions: new Table<Session>(),
  mailedLinks: new Table<MailedLink>(),
  identities: new Table<Identity>(),
  connectedAccounts: new Table<ConnectedAccount>(),
  devices: new Table<RegisteredDevice>(),
  mails: new Table<Mail>(),
  pictures: new Table<Picture>(),

  lists: new Table<List>(),
  configurations: new Table<ListConfiguration>(),
  activities: new Table<LoggedActivity>(),
  members: new Table<ListMember>(),
  invitations: new Table<Invitation>(),
  imports: new Table<Import>(),
  removedFriends: new Table<RemovedFriend>(),
  expenses: new Table<Expense>(),
  incomes: new Table<Income>(),
  listPayments: new Table<ListPayment>(),
  settles: new Table<Settle>(),
  commitments: new Table<Commitment>(),
  paymentRequests: new Table<PaymentRequestRow>(),
  directPayables: new Table<DirectPayable>(),
  singleRequests: new Table<SinglePaymentRequest>(),
  singlePayables: new Table<SinglePayable>(),
  splitTemplates: new Table<SplitTemplate['split_template']>(),

  financialAccounts: new Table<FinancialAccountRow>(),
  verifications: new Table<Verification>(),
  fundingOptions: new Table<OfferedFunding>(),
  payments: new Table<PaymentRow>(),
});

export type Records = {
  [Name in keyof Database]?: Database[Name] extends Table<infer Row> ? Row[] : never;
};

export function fill(database: Database, records: Records) {
  for (const [name, rows] of Object.entries(records)) {
    const table = database[name as keyof Database] as Table<{ id: string }>;
    for (const row of rows) table.put(row);
  }
}

/** Returns undefined if the file is missing or corrupt. A corrupt file is renamed, not deleted. */
export function loadDatabase(file: string): Database | undefined {
  if (!existsSync(file)) return undefined;
  accessSync(file, constants.W_OK);
  const text = readFileSync(file, 'utf8');
  try {
    const database = emptyDatabase();
    fill(database, JSON.parse(text));
    if (!database.users.size) throw new Error('Nobody is in there.');
    return database;
  } catch {
    const aside = `${file}.damaged-${Date.now()}`;
    renameSync(file, aside);
    console.warn(`The saved data could not be read. It is kept as ${aside}.`);
    return undefined;
  }
}

/** Atomic write: a temporary file is renamed, so a crash leaves either the old or the new state. */
export function saveDatabase(database: Database, file: string) {
  mkdirSync(path.dirname(file), { recursive: true });
  writeFileSync(`${file}.new`, JSON.stringify(database), { mode: 0o600 });
  renameSync(`${file}.new`, file);
}

/** Saves shortly after a change, so that a burst of changes causes only one write. */
export function keepSaved(database: Database, file: string) {
  let timer: NodeJS.Timeout | undefined;
  const now = () => {
    clearTimeout(timer);
    timer = undefined;
    try {
      saveDatabase(database, file);
      return true;
    } catch (error) {
      console.error(`The latest changes could not be saved. ${(error as Error).message}`);
      return false;
    }
  };
  return {
    soon: () => {
      timer ??= setTimeout(now, 300);
    },
    /** Saves immediately and returns whether it succeeded. */
    now,
  };
}
