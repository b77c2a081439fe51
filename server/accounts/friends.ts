import { Hono } from 'hono';
import type { PublicProfileContainer } from '@/api/records/members';
import type { User } from '@/api/records/users';
import type { SignedIn } from '../http/context';
import { filter, filterList, page } from '../http/paging';
import { membershipsOf, membersOf } from '../lists/access';
import { activeAccountOf } from '../payments/financialAccounts';
import type { Database } from '../store/database';

export const profileOf = ({ id, first_name, last_name, avatar, created_at }: User) => ({
  id,
  user_id: id,
  full_name: `${first_name} ${last_name}`,
  avatar,
  created_at,
});

/** Friends are the people with whom the user shares a list. */
export function friendsOf(database: Database, user: User) {
  const members = membershipsOf(database, user).flatMap(({ list_id }) =>
    membersOf(database, list_id),
  );
  const ids = new Set(members.map(({ user_id }) => user_id));
  return database.users.where(
    ({ id }) => ids.has(id) && id !== user.id && !database.removedFriends.find(`${user.id}/${id}`),
  );
}

export const friendRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/friends', (c) => {
      const name = (filter(c, 'name') ?? '').toLowerCase();
      const friends = friendsOf(database, c.var.user)
        .map(profileOf)
        .filter(({ full_name }) => full_name.toLowerCase().includes(name))
        .sort((a, b) => a.full_name.localeCompare(b.full_name));
      const view = (public_profile: ReturnType<typeof profileOf>) => ({
        friend: { public_profile },
      });
      return c.json(page(c, friends, 100, view));
    })
    .delete('/friends/:id', (c) => {
      database.removedFriends.put({ id: `${c.var.user.id}/${c.req.param('id')}` });
      return c.body(null, 204);
    });

/** Open to visitors, who can pay a payment request. */
export const publicProfileRoutes = (database: Database) =>
  new Hono().get('/public_profiles/:id', (c) => {
    const profile = profileOf(database.users.get(c.req.param('id')));
    const stateOf = (method: 'bank' | 'paypal') =>
      activeAccountOf(database, profile.id, method) ? 'active' : 'inactive';
    const asked = filterList(c, 'payment_methods').filter((method) => method !== 'none');
    const answer: PublicProfileContainer = {
      public_profile: asked.length
        ? {
            ...profile,
            payment_methods: { bank_account: stateOf('bank'), paypal: stateOf('paypal') },
          }
        : profile,
    };
    return c.json(answer);
  });
