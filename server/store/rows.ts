import type { ListNotificationSetting } from '@/api/entities/enumerations';
import type { ListSettlement } from '@/api/records/balances';
import type { ListActivity } from '@/api/records/lists';
import type { Device, OAuthProvider } from '@/api/records/users';

// Rows that only the server has. The other tables hold the records of src/api as they are sent.

/** What nobody but the server knows about a user; the id is the user's. */
export type Account = {
  id: string;
  /** Null for those who only ever signed in with Google or Apple. */
  password_hash: string | null;
  blocked: boolean;
};

/** A link that was mailed to somebody and works once; the id is its token. */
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
  /** The access token before the last renewal, until the new one is used. */
  replaces: string | null;
};

/** Who somebody is for Google or Apple, as the sign-in page was told; the id is the identity token. */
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
  /** A path of the app. The inbox stands on the same origin, so that no address can be slipped in. */
  link: string;
  created_at: number;
};

/** Somebody whom a user no longer wants to see among the friends; the id is made of both. */
export type RemovedFriend = { id: string };

/** A picture with its content in Base64. Its id can't be guessed, since it is shown to whoever knows it. */
export type Picture = { id: string; type: string; data: string };

/** What one user wants to hear about one list; the id is made of both. */
export type ListConfiguration = { id: string; notifications: ListNotificationSetting };

export type LoggedActivity = {
  id: string;
  list_id: string;
  /** Deleting the item also takes back what the list says about it. */
  item_id: string | null;
  activity: ListActivity;
};

/** The id is the token. Without a member it is the link of the list, which everybody may use. */
export type Invitation = {
  id: string;
  list_id: string;
  member_id: string | null;
  email: string | null;
  expires_at: number | null;
};

/** A settlement; its commitments are records of their own. */
export type Settle = Omit<ListSettlement['settle'], 'commitments' | 'list_name'>;
