/*
 * Serves the lists of the signed-in user: overview, creation, details, changes and notification
 * settings. Routes for a single list first call requireMember, which throws a 403 for outsiders,
 * and then work with the list id from the member record. Answers about a list go through listView,
 * which adds values computed from other tables. Archiving and notification settings are kept per
 * user, while name and currency are shared by everybody on the list.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import type { ListContainer } from '@/api/records/lists';
import { readBody, text } from '../http/body';
import type { SignedIn } from '../http/context';
import { filter, page } from '../http/paging';
import { refuse } from '../http/refusal';
import { isOpen } from '../settlement/totals';
import type { Database } from '../store/database';
import { makeList, makeMemberOf } from '../store/records';
import type { ListConfiguration } from '../store/rows';
import { now } from '../store/time';
import { RATES } from '../transactions/exchangeRates';
import { itemsWhere } from '../transactions/items';
import { membershipsOf, requireMember } from './access';
import { latestActivity, touch } from './activities';

/**
 * Currencies are limited to those with an exchange rate. Object.hasOwn looks at the table's own
 * keys, so an inherited name such as 'toString' is refused.
 */
const listFields = z.object({
  name: text('name'),
  currency: z.string().refine((code) => Object.hasOwn(RATES, code), 'This currency is unknown.'),
});

/**
 * The number of settles and the latest activity are looked up on each call. A list without logged
 * activities shows the one in its own record. The permissions are fixed, so callers must have
 * established membership.
 */
function listView(database: Database, listId: string): ListContainer {
  const list = database.lists.get(listId);
  return {
    list: {
      ...list,
      settles_count: database.settles.where((settle) => settle.list_id === listId).length,
      latest_activity: latestActivity(database, listId) ?? list.latest_activity,
    },
    permissions: {
      read: true,
      update: true,
      settles: { permissions: { create: true } },
    },
  };
}

export const listRoutes = (database: Database) => {
  // Until a user changes something, the default of 'all' is returned without being stored. The id
  // joins user and list, so members of one list don't share settings.
  const configurationOf = (userId: string, listId: string): ListConfiguration =>
    database.configurations.find(`${userId}/${listId}`) ?? {
      id: `${userId}/${listId}`,
      notifications: 'all',
    };

  return new Hono<SignedIn>()
    .get('/lists', (c) => {
      const archived = filter(c, 'archived');
      // The archived flag is on the member record, so a list can be archived for one user and not
      // for another. The filter arrives as text and is compared with 'true' or 'false'; without
      // it, both kinds are returned.
      const lists = membershipsOf(database, c.var.user)
        .filter((member) => archived === undefined || String(member.archived) === archived)
        .map(({ list_id }) => database.lists.get(list_id))
        .sort((a, b) => b.modified_at - a.modified_at);
      return c.json(page(c, lists, 15, ({ id }) => listView(database, id)));
    })
    .post('/lists', async (c) => {
      const { list: typed } = await readBody(c, z.object({ list: listFields }));
      const list = database.lists.put(
        makeList({ ...typed, created_at: now(), modified_at: now() }),
      );
      const times = { created_at: now(), accepted_at: now() };
      // Membership is what gives access: without this record, the creator would get a 403 for the
      // new list.
      database.members.put(makeMemberOf(list, c.var.user, times));
      return c.json(listView(database, list.id), 201);
    })
    .get('/lists/:id', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      return c.json(listView(database, list_id));
    })
    .patch('/lists/:id', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { list: changes } = await readBody(c, z.object({ list: listFields.partial() }));
      const { currency } = database.lists.get(list_id);
      // Open items hold amounts in the current currency, which is why they block a switch to
      // another one.
      const hasOpenItems = itemsWhere(database, isOpen(list_id)).length > 0;
      // Sending the currency that the list already has is allowed, so a form can submit its fields
      // unchanged.
      if (changes.currency && changes.currency !== currency && hasOpenItems) {
        refuse('currency', 'Settle the list first: it has transactions in the old currency.');
      }
      database.lists.change(list_id, changes);
      // Moves the list to the top of the overview for all its members.
      touch(database, list_id);
      return c.json(listView(database, list_id));
    })
    .get('/lists/:id/configuration', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { notifications } = configurationOf(c.var.user.id, list_id);
      return c.json({ configuration: { notifications } });
    })
    .patch('/lists/:id/configuration', async (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { configuration } = await readBody(c, configurationBody);
      // Starts from the stored or default row, which supplies the id for the first save.
      database.configurations.put({ ...configurationOf(c.var.user.id, list_id), ...configuration });
      return c.json({ configuration });
    });
};

/**
 * Defined below its use, which works because the handler reads it when a request arrives, after
 * the module has loaded.
 */
const configurationBody = z.object({
  configuration: z.object({ notifications: z.enum(['none', 'relevant', 'all']) }),
});
