import { expect, test } from '@playwright/test';
import { field, press, readMail } from './people';

test('somebody new registers, confirms their address and signs in', async ({ page }) => {
  const email = `ada.${Date.now()}@example.com`;
  await page.goto('/');
  await press(page, 'Create account');
  await press(page, 'Sign up with email');
  await field(page, 'First name').fill('Ada');
  await field(page, 'Last name').fill('Vos');
  await field(page, 'Last name').press('Enter');
  await expect(page.getByText('Please fill in your email address.')).toBeVisible();
  await expect(field(page, 'Email address')).toBeFocused();

  await field(page, 'Email address').fill(email);
  await field(page, 'Password').fill('sharing-is-caring');
  await press(page, 'Create account');
  await expect(page.getByText(`We've sent a mail to:`)).toBeVisible();
  await expect(page.getByText(email)).toBeVisible();

  await readMail(page, email);
  await expect(page.getByText('Email verified')).toBeVisible();
  await press(page, 'Continue');
  await expect(field(page, 'Email address')).toHaveValue(email);
  await field(page, 'Password').fill('sharing-is-caring');
  await field(page, 'Password').press('Enter');
  await expect(page.getByText('You are all set to go')).toBeVisible();
});
