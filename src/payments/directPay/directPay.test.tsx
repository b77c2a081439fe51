import { euros, makeBankAccount, makePayPalAccount, makeUser } from '@server/store/records';
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { range } from 'es-toolkit/math';
import { Path } from 'react-native-svg';
import { baseUrl } from '@/api/configuration';
import { catalogue as arabic } from '@/localisation/catalogues/ar';
import { changeLanguage } from '@/localisation/i18n';
import { hasPermission, requestPermission } from '@/platform/device/permissions';
import { navigationRef } from '@/shell/routing/navigationRef';
import { QRCodeView } from '@/shell/routing/screenParams';
import { lastAlert } from '@/testing/alerts';
import { openApp } from '@/testing/openApp';
import { QR_CODE_SIZE } from './qrCode/QRCode';
import { createQRCode, transformMatrixPaths } from './qrCode/symbol';

const ana = makeUser();
const ben = makeUser({ first_name: 'Ben', last_name: 'Smit' });

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const choose = async (name: string) => fireEvent.press(await screen.findByRole('radio', { name }));
const expectScreen = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name));
const rootRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

describe('paying', () => {
  async function openForm(userId = ben.id) {
    const app = await openApp({
      user: ana,
      users: [ben],
      financialAccounts: [makeBankAccount(ben)],
    });
    navigationRef.navigate('DirectPay', { screen: 'Pay', params: { userId } });
    return app.server;
  }

  async function pay(amount: string) {
    fireEvent.changeText(await screen.findByLabelText('Amount'), amount);
    const button = screen.getByRole('button', { name: 'Choose payment method' });
    await waitFor(() => expect(button).toBeEnabled());
    fireEvent.press(button);
    fireEvent.press(button);
    await press('iDEAL');
  }

  test('the same can be paid again from the form, which stays open under the payment', async () => {
    const server = await openForm();
    for (const size of [1, 2]) {
      await pay('12.50');
      await expectScreen('Ideal');
      expect(server.directPayables.size).toBe(size);
      const created = server.directPayables.where().at(-1);
      expect(created).toMatchObject({ amount: euros(1250), description: '' });
      expect(navigationRef.getCurrentRoute()?.params).toMatchObject({
        directPayableId: created?.id,
      });
      navigationRef.goBack();
    }
  });

  test('goes on when the server tells only the id of what was created', async () => {
    const server = await openForm();
    for (const path of ['/api/direct_payables', '/api/payments']) {
      server.faults.push({ method: 'POST', path, omit: ['amount', 'state'] });
    }
    await pay('12.50');
    await press('Pay with your bank');
    await waitFor(() => expect(server.payments.where()).toMatchObject([{ amount: euros(1250) }]));
  });

  test('a beneficiary who could not be fetched can be fetched again', async () => {
    const cleo = makeUser({ first_name: 'Cleo', last_name: 'Bos' });
    const { server } = await openApp({ user: ana, users: [cleo] });
    server.faults.push({ path: `/api/public_profiles/${cleo.id}`, status: 500 });
    navigationRef.navigate('DirectPay', { screen: 'Pay', params: { userId: cleo.id } });

    const retry = () => screen.queryByRole('button', { name: 'Tap to retry' });
    await waitFor(() => expect(retry()).toBeOnTheScreen());
    // For two seconds, requests for a profile share the failed one.
    await waitFor(() => {
      const button = retry();
      if (button) fireEvent.press(button);
      expect(screen.getByText('Pay Cleo Bos')).toBeOnTheScreen();
    });
  });

  test('a code of somebody who does not exist is not blamed on the connection', async () => {
    await openForm('nobody');
    await screen.findByText('The requested resource was not found');
    expect(screen.queryByRole('button', { name: 'Tap to retry' })).toBeNull();
  });

  test("the server's refusal is shown, and the form stays", async () => {
    const server = await openForm(ana.id);
    await pay('5');
    await screen.findByText('You can not pay yourself.');
    await expectScreen('Pay');
    expect(server.directPayables.size).toBe(0);
  });

  test.each(['request', 'answer'] as const)(
    'a lost %s shows a toast; a retry goes on',
    async (drop) => {
      const server = await openForm();
      server.faults.push({ method: 'POST', path: '/api/direct_payables', drop });
      await pay('5');
      await screen.findByText(/establish connection/);
      await pay('5');
      await expectScreen('Ideal');
    },
  );
});

test('the detail of an unknown payable closes', async () => {
  const { server } = await openApp();
  navigationRef.navigate('DirectPay', { screen: 'Detail', params: { directPayableId: 'gone' } });
  await waitFor(() => expect(server.requests.map(({ status }) => status)).toContain(404));
  await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn']));
});

describe('the own code', () => {
  test('shows with only a PayPal account', async () => {
    await openApp({ user: ana, financialAccounts: [makePayPalAccount(ana)] });
    navigationRef.navigate('DirectPay', { screen: 'QRCode' });
    await screen.findByRole('img', { name: 'QR code' });
    expect(screen.queryByText('Get paid via Zelvanto')).toBeNull();
  });

  test('holds the plain address in Arabic, too', async () => {
    await openApp({ user: ana, financialAccounts: [makeBankAccount(ana)] });
    await changeLanguage('ar');
    const opened = Math.floor(Date.now() / 1000);
    navigationRef.navigate('DirectPay', { screen: 'QRCode' });
    const code = await screen.findByRole('img', { name: arabic['web.titles.qrcode'] });
    await changeLanguage('en');

    const drawn = within(code).UNSAFE_getByType(Path).props.d;
    const drawingOf = (address: string) =>
      transformMatrixPaths(createQRCode(address), QR_CODE_SIZE).path;
    const isPlain = range(opened, Date.now() / 1000).some(
      (time) => drawn === drawingOf(`${baseUrl}/qr/pay/user/${ana.id}?created_at=${time}`),
    );
    expect(isPlain).toBe(true);
  });

  test('offers a retry, not a new account, when the accounts could not be fetched', async () => {
    const { server } = await openApp({ user: ana, financialAccounts: [makePayPalAccount(ana)] });
    // The lists tab fetches the accounts too.
    server.faults.push({ path: '/api/financial_accounts', status: 500, times: 9 });
    navigationRef.navigate('DirectPay', { screen: 'QRCode' });
    await screen.findByRole('button', { name: 'Tap to retry' });
    server.faults.length = 0;
    await press('Tap to retry');
    await screen.findByRole('img', { name: 'QR code' });
  });

  test('gives way to the payment methods for a user without an account', async () => {
    await openApp({ user: ana });
    navigationRef.navigate('DirectPay', { screen: 'QRCode' });
    await screen.findByText('Your QR-code will show up here');
    await press('Add payment method');
    await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn', 'PaymentMethods']));
  });
});

describe('the scanner', () => {
  async function openScanner() {
    await openApp({ user: ana, users: [ben] });
    navigationRef.navigate('DirectPay', {
      screen: 'QRCode',
      params: { defaultView: QRCodeView.Scanner },
    });
  }

  test("ignores foreign codes, and takes the first of the app's own only", async () => {
    await openScanner();
    const { onScanned } = (await screen.findByTestId('camera')).props;
    const codeOf = ({ id }: typeof ana) => `https://app.zelvanto.example/qr/pay/user/${id}`;
    onScanned(`https://shop.example/qr/pay/user/${ana.id}`);
    onScanned(`see ${codeOf(ana)}`);
    onScanned('https://app.shop.example/menu');
    onScanned(`${codeOf(ben)}?created_at=1`);
    onScanned(codeOf(ana));

    await screen.findByText('Pay Ben Smit');
    await press('Back');
    await waitFor(() => expect(rootRoutes()).toEqual(['SignedIn']));
  });

  test('asks for the camera once, and notices when it was allowed in the settings', async () => {
    jest.mocked(hasPermission).mockResolvedValueOnce(false);
    jest.mocked(requestPermission).mockResolvedValueOnce(false);
    await openScanner();
    await waitFor(() => expect(lastAlert().message).toMatch(/^Camera permission has not/));
    await screen.findByRole('link', { name: 'Take me to settings' });

    await choose('My QR code');
    await screen.findByText('Your QR-code will show up here');
    await choose('Scan');
    await screen.findByTestId('camera');
    expect(requestPermission).toHaveBeenCalledTimes(1);
  });
});
