import { Hono } from 'hono';
import { deleteCookie } from 'hono/cookie';
import { z } from 'zod';
import type { User } from '@/api/records/users';
import { email, password, readBody, text } from '../http/body';
import type { SignedIn } from '../http/context';
import { refuse } from '../http/refusal';
import { requireSelf } from '../lists/access';
import type { Database } from '../store/database';
import { initialsOf } from '../store/records';
import { now } from '../store/time';
import { knowsPassword, mailConfirmation, requireFreeEmail, setPassword } from './accounts';
import { endSession, endSessions } from './sessions';

const userChanges = z.object({
  user: z
    .object({
      first_name: text('first name'),
      last_name: text('last name'),
      city: z.string().trim().max(255, 'The city should not have more than 255 characters.'),
      locale: z.string().max(35),
      subscribed_for_updates: z.boolean(),
      terms_accepted: z.boolean(),
      payment_onboarding_times_viewed: z.int(),
      payment_onboarding_last_shown_at: z.iso
        .datetime({ offset: true })
        .transform((time) => Math.floor(Date.parse(time) / 1000)),
    })
    .partial(),
});

const accountChanges = z.object({
  user: z.object({ old_password: z.string(), password, email: email.optional() }),
});

export const userRoutes = (database: Database) => {
  const change = (user: User, changes: Partial<User>) =>
    database.users.change(user.id, { ...changes, updated_at: now() });

  return new Hono<SignedIn>()
    .get('/users/current', (c) => c.json({ current_user: c.var.user }))
    .patch('/users/:id', async (c) => {
      requireSelf(c.var.user, c.req.param('id'));
      const { user } = await readBody(c, userChanges);
      const { first_name, last_name, avatar } = { ...c.var.user, ...user };
      const initials = initialsOf(first_name, last_name);
      return c.json({
        current_user: change(c.var.user, { ...user, avatar: { ...avatar, initials } }),
      });
    })
    .patch('/users/:id/intent', async (c) => {
      requireSelf(c.var.user, c.req.param('id'));
      const { user } = await readBody(
        c,
        z.object({ user: z.object({ intent_url: z.string().nullable() }) }),
      );
      return c.json({
        current_user: change(c.var.user, { ...user, intent_url_updated_at: now() }),
      });
    })
    .patch('/accounts/:id', async (c) => {
      const { id } = c.var.user;
      requireSelf(c.var.user, c.req.param('id'));
      const { user: typed } = await readBody(c, accountChanges);
      if (!(await knowsPassword(database, id, typed.old_password))) {
        refuse('old_password', 'This password is not correct.');
      }
      if (typed.email) {
        requireFreeEmail(database, typed.email);
        mailConfirmation(database, c.var.user, typed.email);
        return c.json({ current_user: change(c.var.user, { unconfirmed_email: typed.email }) });
      }
      await setPassword(database, id, typed.password);
      endSessions(database, id, c.var.session);
      return c.json({ current_user: c.var.user });
    })
    .delete('/users/sign_out', (c) => {
      endSession(database, c.var.session);
      deleteCookie(c, 'session');
      return c.body(null, 204);
    });
};
