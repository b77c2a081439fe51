import type { EmailStatus } from '@/api/entities/enumerations';
import type { User } from '@/api/records/users';
import { refuse } from '../http/refusal';
import type { Database } from '../store/database';
import type { MailedLink } from '../store/rows';
import { DAY, now } from '../store/time';
import { sendMail } from './mails';
import { hashPassword, isPassword } from './passwordHash';
import { randomToken } from './sessions';
import { refuseSignIn } from './signInErrors';

export function addPerson(database: Database, user: User, password_hash: string | null) {
  database.accounts.put({ id: user.id, password_hash, blocked: false });
  return database.users.put(user);
}

export const userByEmail = (database: Database, address: string) =>
  database.users.where((user) => user.email.toLowerCase() === address.trim().toLowerCase())[0];

export async function signInWithPassword(database: Database, address: string, typed: string) {
  const user = userByEmail(database, address);
  if (!user) refuseSignIn('sign_in_error_email_not_found');
  if (!(await knowsPassword(database, user.id, typed))) {
    refuseSignIn('sign_in_error_invalid_password');
  }
  return letIn(database, user);
}

export function letIn(database: Database, user: User) {
  if (database.accounts.get(user.id).blocked) refuseSignIn('sign_in_error_account_blocked');
  if (user.state !== 'confirmed') refuseSignIn('sign_in_error_account_unconfirmed');
  return user;
}

export async function knowsPassword(database: Database, userId: string, typed: string) {
  const { password_hash } = database.accounts.get(userId);
  return password_hash !== null && (await isPassword(typed, password_hash));
}

export const setPassword = async (database: Database, userId: string, typed: string) =>
  database.accounts.change(userId, { password_hash: await hashPassword(typed) });

export function requireFreeEmail(database: Database, address: string) {
  if (userByEmail(database, address)) refuse('email', 'This email address is already in use.');
}

export function mailConfirmation(database: Database, user: User, address: string) {
  const token = mailLink(database, 'confirmation', user, address);
  sendMail(database, {
    to: address,
    subject: 'Confirm your email address',
    text: `Dear ${user.first_name}, please confirm that this address is yours.`,
    link: `/confirm/email/${token}`,
  });
}

export function mailLink(
  database: Database,
  purpose: MailedLink['purpose'],
  user: User,
  address: string,
) {
  const id = randomToken();
  const expires_at = now() + DAY;
  database.mailedLinks.put({ id, purpose, user_id: user.id, email: address, expires_at });
  return id;
}

export function openMailedLink(database: Database, purpose: MailedLink['purpose'], token: string) {
  const link = database.mailedLinks.find(token);
  if (link?.purpose !== purpose || link.expires_at <= now()) {
    refuse('token', 'This link is no longer valid.');
  }
  return link;
}

export function emailStatus(database: Database, user: User): EmailStatus {
  if (database.accounts.get(user.id).blocked) return 'account_blocked';
  return user.state === 'confirmed' ? 'account_confirmed' : 'account_unconfirmed';
}
