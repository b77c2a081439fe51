import { arg, path } from './paths';

test.each([
  ['an id', '0a1b-2c', '/lists/0a1b-2c/members'],
  ['a path', 'a/../b', '/lists/a%2F..%2Fb/members'],
  ['a query and a fragment', 'a?b=1#c', '/lists/a%3Fb%3D1%23c/members'],
  ['an encoded dot segment', '%2e%2e', '/lists/%252e%252e/members'],
])('%s is encoded as one path segment', (_, id, expected) => {
  expect(path`/lists/${id}/members`).toBe(expected);
});

test.each(['.', '..'])('"%s" as a path segment throws', (id) => {
  expect(() => path`/lists/${id}`).toThrow(URIError);
});

test.each([
  ['filter[email]', 'ana+trip@mail.example', 'filter[email]=ana%2Btrip%40mail.example'],
  ['filter[name]', 'Tom & Ana', 'filter[name]=Tom%20%26%20Ana'],
  ['page', 2, 'page=2'],
])('the value of the query argument %s is URL-encoded', (name, value, expected) => {
  expect(arg(name, value)).toBe(expected);
});
