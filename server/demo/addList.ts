/*
 * Builds one demo list in the order in which its parts depend on each other: the list, its members
 * and guests, the split templates, and then its history. Entries and settlements are merged into
 * one series and replayed from old to new, so that each settlement runs on the entries that came
 * before it. The records find each other through ids derived from the list's name.
 */
import { actor, logActivity } from '../lists/activities';
import { inviteByEmail } from '../lists/invitations';
import { addPicture } from '../lists/pictures';
import { settleList } from '../settlement/settleList';
import type { Database } from '../store/database';
import { makeList, makeMember, makeMemberOf } from '../store/records';
import { DAY, now } from '../store/time';
import { addEntry } from './addEntry';
import { idOf } from './idOf';
import type { DemoList, DemoSettlement } from './lists';
import { PEOPLE } from './people';
import { SCENES } from './pictures';

export function addList(database: Database, demo: DemoList) {
  // The list is made one day older than its oldest entry: 47 days gives 48. Without entries the 2
  // counts, and the list is 3 days old.
  const oldest = Math.max(2, ...demo.entries.map(({ daysAgo }) => daysAgo));
  const created_at = now() - (oldest + 1) * DAY;
  const drawing = demo.picture && SCENES[demo.picture];
  const { id } = database.lists.put(
    makeList({
      id: idOf(demo.name),
      name: demo.name,
      currency: demo.currency ?? 'EUR',
      image: {
        image: drawing ? addPicture(database, 'image/svg+xml', Buffer.from(drawing)) : null,
      },
      created_at,
      modified_at: created_at,
    }),
  );
  addMembers(database, demo, created_at);
  for (const { name, parts } of demo.groups ?? []) {
    const shares = Object.entries(parts).map(([person, multiplier]) => ({
      share: { member_id: idOf(demo.name, person), meta: { type: 'factor' as const, multiplier } },
    }));
    const template = { id: idOf(demo.name, name), list_id: id, name, shares };
    database.splitTemplates.put({ ...template, share_type: 'factor' });
  }

  // A settlement is sorted after the entries of its day, so that it includes them.
  const events = [
    ...demo.entries.map((entry) => ({
      daysAgo: entry.daysAgo,
      happen: () => addEntry(database, demo, entry),
    })),
    ...(demo.settled ?? []).map((settlement) => ({
      daysAgo: settlement.daysAgo - 0.5,
      // Only the sorting uses the half day taken off above; settle gets the original number and
      // shifts the time itself.
      happen: () => settle(database, demo, settlement),
    })),
  ];
  // The largest number of days comes first. The sort is stable, so entries of the same day keep
  // their order.
  events.sort((a, b) => b.daysAgo - a.daysAgo);
  for (const { happen } of events) happen();
}

function addMembers(database: Database, demo: DemoList, created_at: number) {
  const list = database.lists.get(idOf(demo.name));
  for (const person of demo.people) {
    database.members.put(
      makeMemberOf(list, database.users.get(idOf(PEOPLE[person].email)), {
        id: idOf(demo.name, person),
        archived: person === 'robin' && !!demo.archived,
        created_at,
        accepted_at: created_at,
      }),
    );
  }
  const inviter = database.users.get(idOf(PEOPLE.robin.email));
  for (const [nickname, email] of Object.entries(demo.guests ?? {})) {
    const id = idOf(demo.name, nickname);
    const guest = database.members.put(makeMember({ id, list_id: list.id, nickname, created_at }));
    if (email) inviteByEmail(database, inviter, guest, email);
  }
}

function settle(database: Database, demo: DemoList, { daysAgo, paidBy }: DemoSettlement) {
  // Half a day after the entries of its day: for 92 this is 91.5 days ago, the same place that it
  // has in the sorted events.
  const time = now() - daysAgo * DAY + DAY / 2;
  const settlerId = idOf(demo.name, 'robin');
  const { id, list_id } = settleList(database, idOf(demo.name), { settlerId, time });
  const data = { actor: actor(database, settlerId) };
  logActivity(database, list_id, { type: 'list_settled', data }, { time });

  for (const commitment of database.commitments.where((row) => row.settle?.settle.id === id)) {
    const { member_id } = commitment.payer.member_instance;
    // With 'all' no commitment is skipped; with an empty array every one is, and the settlement
    // stays unpaid.
    if (paidBy !== 'all' && !paidBy.some((name) => idOf(demo.name, name) === member_id)) continue;
    const marked_as_paid_at = time + 2 * DAY;
    database.commitments.change(commitment.id, { state: 'marked', marked_as_paid_at });
  }
}
