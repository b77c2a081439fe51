import { decodePayShareUrl, encodePayShareUrl, PayShareUrlType } from './payShareUrl';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';

test('a payment link decodes to the type, id and language it was encoded from', () => {
  const path = encodePayShareUrl(PayShareUrlType.SinglePaymentRequest, ID.toUpperCase(), 'pt-BR');
  expect(decodePayShareUrl(path)).toEqual([0, ID, 'pt-BR']);
});

test.each([
  [
    'with extra segments and parameters',
    '/pay/5/2b/more?a=1&lang=&b=2',
    [5, '00000000-0000-0000-0000-00000000005c', ''],
  ],
  ['without a language', '/pay/0/2b', [-1, '', '']],
  ['with a character that is not Base58', '/pay/0/2l?lang=en', [-1, '', '']],
  ['with an id that is too long', `/pay/0/${'z'.repeat(22)}?lang=en`, [-1, '', '']],
  ['with a two-digit type', '/pay/10/2b?lang=en', [-1, '', '']],
])('decodes a path %s', (_, path, expected) => {
  expect(decodePayShareUrl(path)).toEqual(expected);
});
