/*
 * Tests the cards of a settlement preview as plain sentences. `cardsOf` builds members and
 * commitments from short ids, formats the preview and joins the title, net and lines of each card
 * into one string. Comparing the whole list checks wording, sums and the order of cards and lines
 * at once.
 */
import { euros, makeMember } from '@server/store/records';
import { translate } from '@/localisation/i18n';
import {
  formatPreviewSettlement,
  getCommitmentDescription,
  getSettlementCardTitle,
} from './memberCards';

type Transfer = [payer: string, beneficiary: string, cents: number];

/** The cards in words. "Me" is the user, "Gone…" was removed, and "Sam#2" is another Sam. */
function cardsOf(ids: string[], transfers: Transfer[]) {
  // The id is also the source of the nickname: 'Sam#2' keeps its own id but is called 'Sam', so
  // transfers stay unambiguous. Only the exact id 'Me' belongs to the user; 'Me#2' is somebody
  // else with that name.
  const members = ids.map((id) => ({
    member: makeMember({
      id,
      nickname: id.split('#')[0],
      user_id: id === 'Me' ? 'user' : null,
      deleted_at: id.startsWith('Gone') ? 1 : null,
    }),
  }));
  const list_commitments = transfers.map(([payer_id, beneficiary_id, cents]) => ({
    list_commitment: { payer_id, beneficiary_id, amount: euros(cents) },
  }));
  const preview = { list_id: 'trip', list_commitments, created_at: 0, updated_at: 0 };
  // 'EUR' is the currency of the list, which counts only when there are no transfers to take one
  // from.
  return formatPreviewSettlement(members, 'user', 'EUR', preview).map((card) => {
    // With a single commitment the title already names the other member, so lines are added only
    // for several.
    const lines = card.commitments.map((one) => getCommitmentDescription(card, one, translate));
    const title = `${getSettlementCardTitle(card, translate)} ${card.net.fractional}`;
    return lines.length > 1 ? `${title}: ${lines.join(', ')}` : title;
  });
}

// In the first case Zoe receives 1 + 2 + 30 = 33, yet the user's card with -30 stands before hers.
// Inside her card Member 2 precedes member 10, because numbers in nicknames compare by value; the
// cards of these two go by net, so -1 precedes -2.
test.each<[string, string[], Transfer[], string[]]>([
  [
    'the user comes first, then the larger net; in a card the user, then numbers in order',
    ['member 10', 'Member 2', 'Zoe', 'Me'],
    [
      ['member 10', 'Zoe', 1],
      ['Member 2', 'Zoe', 2],
      ['Me', 'Zoe', 30],
    ],
    [
      'You owe to Zoe -30',
      'Zoe is owed 33: by you, by Member 2, by member 10',
      'member 10 owes to Zoe -1',
      'Member 2 owes to Zoe -2',
    ],
  ],
  [
    'equal nets go by lower-cased code units',
    ['Émile', 'Zoe', 'bob', 'Ann', 'Me'],
    [['Zoe', 'Me', 5]],
    [
      'You are owed by Zoe 5',
      'Ann is even 0',
      'bob is even 0',
      'Émile is even 0',
      'Zoe owes to you -5',
    ],
  ],
  [
    'the user pays several members',
    ['Me', 'Ann', 'Bob'],
    [
      ['Me', 'Bob', 5],
      ['Me', 'Ann', 5],
    ],
    ['You owe -10: to Ann, to Bob', 'Ann is owed by you 5', 'Bob is owed by you 5'],
  ],
  [
    'members with the same nickname each have their card',
    ['Me', 'Sam', 'Sam#2', 'Me#2'],
    [
      ['Sam', 'Me#2', 3],
      ['Sam#2', 'Me#2', 4],
      ['Sam#2', 'Me', 5],
    ],
    [
      'You are owed by Sam 5',
      'Me is owed 7: by Sam, by Sam',
      'Sam owes to Me -3',
      'Sam owes -9: to you, to Me',
    ],
  ],
  [
    'a removed member has a card only if they take part',
    ['Ann', 'Gone early', 'Gone late'],
    [['Gone late', 'Ann', 5]],
    ['Ann is owed by Gone late 5', 'Gone late owes to Ann -5'],
  ],
  [
    'when everybody is even, all members show in the given order',
    ['Zoe', 'Me', 'Gone'],
    [],
    ['Zoe is even 0', 'Me is even 0', 'Gone is even 0'],
  ],
])('%s', (_, members, transfers, expected) => {
  expect(cardsOf(members, transfers)).toEqual(expected);
});
