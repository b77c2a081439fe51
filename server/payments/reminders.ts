import { Hono } from 'hono';
import { z } from 'zod';
import { ReminderType } from '@/api/entities/enumerations';
import { sendMail } from '../accounts/mails';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import type { Database } from '../store/database';

const MISSING = {
  connect_account: 'a bank account or PayPal',
  connect_bank_account: 'a bank account',
  connect_paypal_account: 'PayPal',
};

const body = z.object({
  reminder: z.object({ user_id: z.string(), content_id: z.enum(ReminderType) }),
});

export const reminderRoutes = (database: Database) =>
  new Hono<SignedIn>().post('/reminders', async (c) => {
    const { user_id, content_id } = (await readBody(c, body)).reminder;
    sendMail(database, {
      to: database.users.get(user_id).email,
      subject: `${c.var.user.first_name} wants to pay you`,
      text: `Connect ${MISSING[content_id]} to receive the money.`,
      link: '/financial_accounts',
    });
    return c.json({}, 201);
  });
