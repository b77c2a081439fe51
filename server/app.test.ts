import { once } from 'node:events';
import { type IncomingMessage, request, type Server } from 'node:http';
import { addPerson } from './accounts/accounts';
import { startSession } from './accounts/sessions';
import { createApp } from './app';
import { listen, portOf } from './http/listen';
import { emptyDatabase, fill } from './store/database';
import {
  euros,
  makeList,
  makeListPayment,
  makeMember,
  makeMemberOf,
  makeUser,
} from './store/records';

const [user, friend, stranger] = [makeUser(), makeUser(), makeUser()];
const [list, shared] = [makeList(), makeList()];
const own = makeMemberOf(list, user);
const ben = makeMember({ list_id: list.id });
const gift = makeListPayment({ list_id: list.id, payer_id: own.id, beneficiary_id: ben.id });

let server: Server;
afterEach(() => server.close());

/** Without the test controls, which read every body before the routes do. */
async function start() {
  const database = emptyDatabase();
  for (const person of [user, friend, stranger]) addPerson(database, person, null);
  const members = [own, ben, makeMemberOf(shared, user), makeMemberOf(shared, friend)];
  fill(database, {
    lists: [list, shared],
    members,
    listPayments: [gift],
  });
  server = await listen(createApp(database), 0);
  const authorization = `Bearer ${startSession(database, user.id).id}`;
  const open = (method: string, path: string, headers = {}) =>
    request(`http://127.0.0.1:${portOf(server)}/api${path}`, {
      method,
      agent: false,
      headers: { authorization, ...headers },
    });
  return { database, open };
}

/** Sends the body and resolves to the status of the response. */
async function finish(opened: ReturnType<typeof request>, body?: object) {
  const [response] = await once(opened.end(body && JSON.stringify(body)), 'response');
  return (response as IncomingMessage).resume().statusCode;
}

test.each([
  ['localhost:3000', 200],
  ['192.168.1.20:3000', 200],
  ['[::1]:3000', 200],
  ['localhost.attacker.example', 403],
])('a request for the host %s gets a %d', async (host, status) => {
  const { open } = await start();
  expect(await finish(open('GET', '/lists', { host }))).toBe(status);
});

test.each([
  ['a friend', 201, friend],
  ['a stranger', 403, stranger],
])('adding %s to a list by user id gets a %d', async (_, status, { id }) => {
  const { open } = await start();
  const body = { member: { user_id: id } };
  expect(await finish(open('POST', `/lists/${list.id}/members`), body)).toBe(status);
});

test('an edit whose body arrives after a deletion does not bring the item back', async () => {
  const { database, open } = await start();
  const amount = euros(500);
  const body = { list_payment: { ...gift, amount, source_amount: amount, exchange_rate: 1 } };
  const path = `/list_payments/${gift.id}`;
  expect(await finish(open('PATCH', path), body)).toBe(200);

  const slow = open('PATCH', path, { 'content-length': JSON.stringify(body).length });
  slow.flushHeaders();
  await once(server, 'request');
  expect(await finish(open('DELETE', path))).toBe(200);
  expect(await finish(slow, body)).toBe(403);
  expect(database.listPayments.get(gift.id).status).toBe('deleted');
});

test('an unknown sort field is ignored', async () => {
  const { open } = await start();
  expect(await finish(open('GET', `/lists/${list.id}/list_items?sort[__proto__]=asc`))).toBe(200);
});
