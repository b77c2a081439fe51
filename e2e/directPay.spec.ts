import { type APIRequestContext, expect, type Page, test } from '@playwright/test';
import {
  euros,
  makeBankAccount,
  makeList,
  makeMemberOf,
  makePayPalAccount,
} from '../server/store/records';
import {
  addRecords,
  field,
  listenToConsole,
  makePerson,
  type Person,
  press,
  readRecords,
  signIn,
} from './people';
import { payByBank, payByPayPal } from './provider';

async function makeFriends(request: APIRequestContext) {
  const noor = await makePerson(request);
  const ben = await makePerson(request, { first_name: 'Ben', last_name: 'Smit' });
  const list = makeList();
  await addRecords(request, {
    lists: [list],
    members: [noor, ben].map((one) => makeMemberOf(list, one)),
    financialAccounts: [noor, ben].flatMap((one) => [makeBankAccount(one), makePayPalAccount(one)]),
  });
  return { noor, ben };
}

async function openAction(page: Page, person: Person, action: string) {
  await signIn(page, person);
  await page.getByRole('tab', { name: /Payments/ }).click();
  await press(page, 'Pay & request');
  await page.getByRole('button', { name: action }).click();
}

async function fillInPayment(page: Page) {
  await expect(page.getByText('Pay Ben Smit')).toBeVisible();
  await field(page, 'Amount').fill('12.50');
  await field(page, 'Add message').fill('Pizza');
  await press(page, 'Choose payment method');
}

async function expectPaidOnce(page: Page, request: APIRequestContext, payer: Person) {
  await expect(page.getByText('Paid', { exact: true })).toBeVisible();
  const payables = await readRecords(request, 'directPayables');
  expect(payables.filter((payable) => payable.payer.user?.id === payer.id)).toMatchObject([
    { state: 'paid', amount: euros(1250), description: 'Pizza', beneficiary_name: 'Ben Smit' },
  ]);
}

for (const colorScheme of ['light', 'dark'] as const) {
  test(`Ben shows his ${colorScheme} code, and Noor scans it and pays`, async ({
    page,
    request,
    playwright,
    launchOptions,
    baseURL,
  }, testInfo) => {
    const { noor, ben } = await makeFriends(request);
    await page.emulateMedia({ colorScheme });
    await openAction(page, ben, 'QR pay');
    await expect(page.getByRole('img', { name: 'QR code' })).toHaveCSS('opacity', '1');
    // A JPEG file is also a motion JPEG video of one frame.
    const video = testInfo.outputPath('camera.mjpeg');
    await page.screenshot({ path: video, type: 'jpeg' });

    const phone = await playwright.chromium.launch({
      ...launchOptions,
      args: [
        ...(launchOptions.args ?? []),
        '--use-fake-ui-for-media-stream',
        '--use-fake-device-for-media-stream',
        `--use-file-for-fake-video-capture=${video}`,
      ],
    });
    try {
      const scanner = await phone.newPage();
      const urls: string[] = [];
      const messages = listenToConsole(scanner);
      scanner.on('request', (sent) => urls.push(sent.url()));
      // Some systems give Chromium a reader of its own.
      await scanner.addInitScript('delete window.BarcodeDetector');

      await openAction(scanner, noor, 'Direct payment');
      await expect(scanner.getByRole('button', { name: /Ben Smit/ })).toBeVisible();
      expect(urls.filter((url) => url.endsWith('.wasm'))).toEqual([]);
      await press(scanner, 'Scan QR code to pay');
      await fillInPayment(scanner);
      await payByBank(scanner, 'iDEAL', 'paid');

      await expectPaidOnce(scanner, request, noor);
      expect(new Set(urls.filter((url) => url.endsWith('.wasm'))).size).toBe(1);
      expect(urls.filter((url) => url.startsWith('http') && !url.startsWith(`${baseURL}`))).toEqual(
        [],
      );
      expect(messages).toEqual([]);
    } finally {
      await phone.close();
    }

    await press(page, 'Close');
    await page.reload();
    await page.getByRole('tab', { name: /Payments/ }).click();
    await expect(page.getByRole('button', { name: /Pizza/ })).toBeVisible();
  });
}

test('a friend is paid through PayPal, and once more from the form that is still open', async ({
  page,
  request,
}) => {
  const { noor } = await makeFriends(request);
  await openAction(page, noor, 'Direct payment');
  await page.getByRole('button', { name: /Ben Smit/ }).click();
  await fillInPayment(page);
  await payByPayPal(page);
  await expectPaidOnce(page, request, noor);

  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await press(page, 'Choose payment method');
  await payByPayPal(page);
  const payments = async () =>
    (await readRecords(request, 'payments')).filter(({ payer }) => payer?.user?.id === noor.id);
  await expect.poll(payments).toMatchObject([{ state: 'paid' }, { state: 'paid' }]);
});

test('without a camera the scanner says so', async ({ page, request }) => {
  await openAction(page, await makePerson(request), 'QR pay');
  await expect(page.getByText('Your QR-code will show up here')).toBeVisible();
  await page.getByRole('radio', { name: 'Scan' }).click();
  await press(page, 'OK');
  await expect(page.getByText('Camera permission has not been granted.')).toBeVisible();
});
