import { fundingToAsset } from './paymentLogos';

test.each([
  ['a card of a network with a logo', 'PAYMENT_CARD', 'VISA_ELECTRON', { initials: 'VI' }],
  ['a card of any other network', 'PAYMENT_CARD', 'DISCOVER', { icon: 'bankCard' }],
  ['a card without a network', 'PAYMENT_CARD', undefined, { icon: 'bankCard' }],
  ['a bank account', 'BANK_ACCOUNT', undefined, { icon: 'bank' }],
  ['the PayPal balance', 'HOLDING', undefined, { initials: 'PP' }],
] as const)('the logo of %s', (_, instrument, network, logo) => {
  expect(fundingToAsset(instrument, network)).toMatchObject(logo);
});

test('PayPal credit has no logo', () => expect(fundingToAsset('CREDIT')).toBeUndefined());
