/*
 * Checks which addresses the schema accepts. The password is the same valid one in all the rows,
 * so the email alone decides the result.
 */
import { changeEmailSchema } from './changeEmailSchema';

test.each([
  ['ada.vos+bills@mail.example.com', true],
  ['zoë@example.com', true],
  ['"ada..vos"@example.com', true],
  ['ada@[192.0.2.1]', true],
  ['ada@example.c', false],
  ['ada@example', false],
  ['.ada@example.com', false],
  ['ada.@example.com', false],
  ['ada..vos@example.com', false],
  ['ada@vos@example.com', false],
])('the new address %s is accepted: %s', (email, isValid) => {
  expect(changeEmailSchema.safeParse({ email, password: '12345678' }).success).toBe(isValid);
});
