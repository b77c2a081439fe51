import type { BankType } from '@/api/entities/banks';
import type { ListNotificationSetting } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { ListSettlement } from '@/api/records/balances';
import type { ListActivity } from '@/api/records/lists';
import type { FinancialAccount, Payment } from '@/api/records/payables';
import type { Device, OAuthProvider } from '@/api/records/users';

// Row types that exist only on the server. The other tables store the record types of src/api.

/** A user's private data, never sent to the app; the id is the user id. */
export type Account = {
  id: string;
  /** Null for users who have only signed in with Google or Apple. */
  password_hash: string | null;
  blocked: boolean;
};

/** A single-use link that was sent by mail; the id is its token. */
export type MailedLink = {
  id: string;
  purpose: 'confirmation' | 'password';
  user_id: string;
  email: string;
  expires_at: number;
};

/** One sign-in on one device; the id is its access token. */
export type Session = {
  id: string;
  user_id: string;
  refresh_token: string;
  expires_at: number;
  /** The access token from before the last refresh; valid until the new one is used. */
  replaces: string | null;
};

/** A Google or Apple identity entered on the fake sign-in page; the id is its ID token. */
export type Identity = {
  id: string;
  provider: OAuthProvider;
  email: string;
  first_name: string;
  last_name: string;
  expires_at: number;
};

export type ConnectedAccount = {
  id: string;
  user_id: string;
  provider: OAuthProvider;
  email: string;
};

export type RegisteredDevice = Device & { user_id: string };

export type Mail = {
  id: string;
  to: string;
  subject: string;
  text: string;
  /** A path in the app. The inbox has the same origin, so a mail can't link to another host. */
  link: string;
  created_at: number;
};

/** A person that a user removed from their friends; the id is "<user id>/<friend's user id>". */
export type RemovedFriend = { id: string };

/**
 * An image as Base64. The id is a random token, because anyone who knows it can fetch the image.
 */
export type Picture = { id: string; type: string; data: string };

/** A user's notification setting for a list; the id is "<user id>/<list id>". */
export type ListConfiguration = { id: string; notifications: ListNotificationSetting };

export type LoggedActivity = {
  id: string;
  list_id: string;
  /** Deleting this item also deletes the activity. */
  item_id: string | null;
  activity: ListActivity;
};

/** The id is the token. With no `member_id` it is the list's public link, which anyone can use. */
export type Invitation = {
  id: string;
  list_id: string;
  member_id: string | null;
  email: string | null;
  expires_at: number | null;
};

/** `due_at` (milliseconds) is when the verification of a pending bank account completes. */
export type FinancialAccountRow = FinancialAccount & { user_id: string; due_at?: number };

/** The small payment with which a user adds a bank account. */
export type Verification = {
  id: string;
  user_id: string;
  scheme: BankType;
  finish_url: string;
  answered: boolean;
};

/** A funding option: one way to pay this amount to this user. */
export type OfferedFunding = {
  id: string;
  payment_type: BankType | 'paypal';
  beneficiary_id: string;
  amount: Amount;
};

export type PaymentRow = Payment &
  OfferedFunding & {
    /** `kind` is a key of `PAYABLE_KINDS`. */
    payable: { kind: string; id: string };
    payer_message: string | null;
    finish_url?: string;
    /** When a processing payment becomes paid, in milliseconds. */
    due_at?: number;
  };

/** A settlement; its commitments are in a separate table. */
export type Settle = Omit<
  ListSettlement['settle'],
  'commitments' | 'list_name' | 'state' | 'reports'
> & {
  /** The secret in the address of its report, which opens without a sign-in. */
  report_token: string;
};

/** A payment request. Its amount, parties and state are those of the payable that it asks for. */
export type PaymentRequestRow = {
  id: string;
  payable: { commitment: { id: string } } | { list_payment: { id: string } };
  declined_at: number | null;
  cancelled_at: number | null;
  created_at: number;
};

/** The first request for an import's status gets "pending", the later ones its outcome. */
export type Import = { id: string; list_id: string; outcome: 'finished' | 'error'; asked: boolean };
