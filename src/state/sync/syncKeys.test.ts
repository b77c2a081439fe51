import { syncKeyForFriends, syncKeyForLists } from './syncKeys';

test.each([
  ['without a filter', syncKeyForLists({}), 'lists'],
  ['with one filter', syncKeyForLists({ archived: false }), 'lists?archived=false'],
  [
    'with several filters',
    syncKeyForLists({ page: 2, archived: true }),
    'lists?page=2&archived=true',
  ],
  ['for all friends', syncKeyForFriends(''), 'friends'],
  ['for friends filtered by name', syncKeyForFriends('an'), 'friends|filter[name]=an'],
])('a sync key %s', (_, key, expected) => {
  expect(key).toBe(expected);
});
