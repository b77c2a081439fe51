import { readPushMessage } from './readPushMessage';

test.each([
  ['no record', null, {}, {}],
  ['null as its data', { notification: { title: 'Trip' }, data: null }, { title: 'Trip' }, {}],
  ['a number as its picture', { data: { fcm_options: { image: 7 } } }, {}, {}],
  ['a record as an id', { data: { list_id: {}, action: 'create' } }, {}, { action: 'create' }],
  [
    'an odd title and a style of its own',
    { notification: { title: {}, body: 'Tent', style: 'fail' } },
    { body: 'Tent' },
    {},
  ],
])('a message with %s keeps what is usable', (_, message, notification, data) => {
  expect(readPushMessage(message)).toEqual({ notification, data });
});
