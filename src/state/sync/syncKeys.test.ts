import { syncKeyForFriends, syncKeyForLists } from './syncKeys';

test.each([
  ['without a filter', syncKeyForLists({}), 'lists'],
  ['with one', syncKeyForLists({ archived: false }), 'lists?archived=false'],
  ['with several', syncKeyForLists({ page: 2, archived: true }), 'lists?page=2&archived=true'],
  ['of all friends', syncKeyForFriends(''), 'friends'],
  ['of some friends', syncKeyForFriends('an'), 'friends|filter[name]=an'],
])('a key %s', (_, key, expected) => {
  expect(key).toBe(expected);
});
