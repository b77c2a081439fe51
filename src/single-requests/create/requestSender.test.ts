import { addSinglePayable, addSingleRequest } from '@server/payables/singleRequests';
import { payablesOf } from '@server/payables/singleViews';
import { euros, makeUser } from '@server/store/records';
import { now } from '@server/store/time';
import type { Fault } from '@server/testing/controls';
import { waitFor } from '@testing-library/react-native';
import { range } from 'es-toolkit/math';
import type { SinglePaymentRequestBody } from '@/api/endpoints/singlePaymentRequests';
import type { PayableState } from '@/api/entities/enumerations';
import { startApp } from '@/testing/startApp';
import { createRequestSender } from './requestSender';

const [ana, ben] = [makeUser(), makeUser({ first_name: 'Ben' })];
const meta = { type: 'factor', multiplier: 1 } as const;
const TERMS = { description: 'Taxi', amount: euros(1000), variable_amount: false };

const sharesOf = (...people: [id: string, name: string][]) =>
  people.map(([id, name]) => ({
    splitted_user_id: id,
    splitted_user_nickname: name,
    amount: euros(500),
    meta,
  }));
const SHARES = sharesOf([ben.id, 'Ben'], ['typed', 'Cleo']);

const split = (terms: Partial<typeof TERMS> = {}): SinglePaymentRequestBody => ({
  single_payment_request: {
    ...TERMS,
    ...terms,
    public: true,
    open: false,
    splitted: true,
    single_payables_attributes: SHARES,
  },
});
const open: SinglePaymentRequestBody = {
  single_payment_request: { ...TERMS, public: false, open: true, splitted: false },
};

async function start() {
  const { server, store } = await startApp({ user: ana, users: [ben] });
  function openForm() {
    const sendThunk = createRequestSender();
    return (body = split()) => store.dispatch(sendThunk(body));
  }
  return {
    server,
    openForm,
    send: openForm(),
    sendElsewhere: openForm(),
    asked: () =>
      server.singleRequests.where((request) => !request.cancelled_at).map(({ id }) => id),
  };
}

const post = { method: 'POST' };
/** Lets one request through, so that a later fault meets the next. */
const pass = {};

describe.each([
  ['a split request', split()],
  ['an open request', open],
])('%s', (_, body) => {
  test.each<[string, Fault[], 'sent' | 'failed']>([
    ['the line breaks off at the look-up before it', [{ drop: 'request', times: 2 }], 'failed'],
    ['the server fails at the look-up before it', [{ status: 503 }], 'sent'],
    [
      'its answer is lost and the server fails at the look-ups before and after it',
      [{ status: 503 }, { ...post, drop: 'answer' }, { status: 503 }],
      'failed',
    ],
    ['it is lost', [{ ...post, drop: 'request' }], 'failed'],
    ['the server refuses', [{ ...post, status: 400, body: { message: 'No.' } }], 'failed'],
    ['its answer is lost', [{ ...post, drop: 'answer' }], 'sent'],
    [
      'its answer is lost and the look-up after it fails',
      [pass, { ...post, drop: 'answer' }, { status: 503 }],
      'failed',
    ],
    ['only the look-up after it fails', [pass, pass, { status: 503 }], 'sent'],
  ])('when %s, trying again asks everybody once', async (_fault, faults, outcome) => {
    const { server, send, asked } = await start();
    server.faults.push(...faults.map((fault) => ({ ...fault })));
    const first = await send(body).then(
      () => 'sent',
      () => 'failed',
    );
    expect(first).toBe(outcome);
    const id = await send(body);
    expect(asked()).toEqual([id]);
  });
});

describe.each<[string, Fault[]]>([
  ['the request was lost', [{ ...post, drop: 'request' }]],
  ['there was no connection at all', [pass, { ...post, drop: 'request' }, { status: 503 }]],
])('after %s, and the same was sent from another device', (_, faults) => {
  async function failAndSendElsewhere() {
    const app = await start();
    app.server.faults.push(...faults.map((fault) => ({ ...fault })));
    await expect(app.send()).rejects.toThrow();
    return { ...app, elsewhere: addSingleRequest(app.server, ana, TERMS, SHARES).id };
  }

  test('a changed request is sent beside that one', async () => {
    const { send, asked, elsewhere } = await failAndSendElsewhere();
    const id = await send(split({ description: 'Hotel' }));
    expect(asked()).toEqual([elsewhere, id]);
  });

  test('trying again goes on with that one', async () => {
    const { send, asked, elsewhere } = await failAndSendElsewhere();
    expect(await send()).toBe(elsewhere);
    expect(asked()).toEqual([elsewhere]);
  });
});

/** The answers to the first request are lost, and then the same is sent from another device. */
async function sendFromTwoDevices(body = split()) {
  const app = await start();
  const { server, send, asked } = app;
  server.faults.push(pass, { ...post, drop: 'answer' }, { status: 503 });
  await expect(send(body)).rejects.toThrow();
  const terms = { ...TERMS, created_at: now() + 1 };
  addSingleRequest(server, ana, terms, body === open ? [] : SHARES);
  return { ...app, ids: asked() };
}

test.each<[string, PayableState[], staying: number[]]>([
  ['nobody has paid, the older one stays', ['unpaid', 'unpaid'], [0]],
  ['somebody has paid the newer one, that one stays', ['unpaid', 'paid'], [1]],
  ['somebody is paying the newer one, that one stays', ['unpaid', 'processing'], [1]],
  ['both are being paid, both stay', ['processing', 'paid'], [0, 1]],
])('of two equal requests, if %s', async (_, states, staying) => {
  const { server, send, asked, ids } = await sendFromTwoDevices();
  for (const [index, state] of states.entries()) {
    const [share] = payablesOf(server, ids[index] ?? '');
    server.singlePayables.change(share?.id ?? '', { state });
  }
  const expected = staying.map((index) => ids[index]);
  expect(await send()).toBe(expected[0]);
  expect(asked()).toEqual(expected);
});

test('of two equal requests, both stay if the server does not say whether they are being paid', async () => {
  const { server, send, asked, ids } = await sendFromTwoDevices();
  const path = `/api/single_payment_requests/${ids[0]}/single_payables?page=1&per_page=1&`;
  server.faults.push({ path, status: 503 });
  expect(await send()).toBe(ids[0]);
  expect(asked()).toEqual(ids);
});

test('of two equal open requests, the one stays that somebody has begun to pay', async () => {
  const { server, send, asked, ids } = await sendFromTwoDevices(open);
  const [, newer = ''] = ids;
  addSinglePayable(server, ben, newer, TERMS.amount);
  expect(await send(open)).toBe(newer);
  expect(asked()).toEqual([newer]);
});

test('an earlier request that has been cancelled since does not stand in for the next', async () => {
  const { server, send, asked } = await start();
  server.singleRequests.change(await send(), { cancelled_at: 1 });
  const id = await send();
  expect(asked()).toEqual([id]);
});

test.each<[string, Fault[]]>([
  ['', []],
  [' while the server fails at GET /payables', [{ path: '/api/payables', status: 503, times: 2 }]],
])('the same request can be sent again from a new form%s', async (_, faults) => {
  const { server, send, sendElsewhere, asked } = await start();
  const first = await send();
  server.faults.push(...faults);
  const second = await sendElsewhere();
  expect(asked()).toEqual([first, second]);
});

/** Something happens on the server while the request is on its way. */
async function whileSending(
  { server, send }: Awaited<ReturnType<typeof start>>,
  happen: () => unknown,
  fault: Fault = {},
) {
  server.faults.push({ ...post, delayMs: 500, ...fault });
  const sending = send();
  await waitFor(() => expect(server.requests.at(-1)?.method).toBe('POST'), { timeout: 10_000 });
  happen();
  return sending;
}

test.each<[string, Fault, Fault[]]>([
  ['', {}, []],
  [', if its answer is lost too,', { drop: 'answer' }, []],
  [', if its answer is lost and the look-up fails,', { drop: 'answer' }, [{ status: 503 }]],
])('after a repeated POST%s everybody is asked once', async (_, fault, next) => {
  const app = await start();
  const { server, send, asked } = app;
  function repeat() {
    addSingleRequest(server, ana, TERMS, SHARES);
    server.faults.push(...next);
  }
  const id = await whileSending(app, repeat, fault).catch(() => send());
  expect(asked()).toEqual([id]);
});

test('a form opened while an earlier one is sending the same asks nobody twice', async () => {
  const app = await start();
  let sendAgain = app.send;
  const id = await whileSending(app, () => {
    sendAgain = app.openForm();
  });
  expect(await sendAgain()).toBe(id);
  expect(app.asked()).toEqual([id]);
});

test('two devices that send the same at the same moment keep the same request', async () => {
  const { server, send, sendElsewhere, asked } = await start();
  // Neither finds the other's request before it has sent its own, and both do afterwards.
  server.faults.push(
    { method: 'GET', times: 2 },
    { ...post, delayMs: 500, times: 2 },
    { method: 'GET', delayMs: 1000, times: 2 },
  );
  const [id, elsewhere] = await Promise.all([send(), sendElsewhere()]);
  expect(elsewhere).toBe(id);
  expect(asked()).toEqual([id]);
});

test.each([
  ['to other people', ana, {}, sharesOf([ben.id, 'Ben'], ['other', 'Dirk'])],
  ['with another text', ana, { description: 'Taxi home' }, SHARES],
  ["of somebody else's", ben, {}, SHARES],
])('a request %s that is made at the same moment stays', async (_, maker, terms, shares) => {
  const app = await start();
  const other = { ...TERMS, ...terms };
  await whileSending(app, () => addSingleRequest(app.server, maker, other, shares));
  expect(app.asked()).toHaveLength(2);
});

test('an old request with the same text stays, also when it returns to the first page', async () => {
  const app = await start();
  const { server } = app;
  const { id } = addSingleRequest(server, ana, { ...TERMS, created_at: 1000 }, SHARES);
  for (const day of range(2, 40)) addSingleRequest(server, ana, { created_at: day * 1000 });

  await whileSending(app, () =>
    server.singleRequests.change(id, { updated_at: Date.now() / 1000 }),
  );
  expect(app.asked()).toHaveLength(40);
});
