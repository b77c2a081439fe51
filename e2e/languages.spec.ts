import { expect, type Locator, test } from '@playwright/test';
import { catalogue as arabic } from '@/localisation/catalogues/ar';
import { IETF_LANGUAGE_TAGS } from '@/localisation/registry';
import { itemRow, openNewTrip, saveTransaction, startTransaction } from './editor';
import { field, press, readRecords, row, shown } from './people';

/** Drags with the mouse from the middle of the window, along a row. */
async function swipe(row: Locator, distance: number) {
  const { mouse } = row.page();
  const { y = 0 } = (await row.boundingBox()) ?? {};
  await mouse.move(220, y + 30);
  await mouse.down();
  await mouse.move(220 + distance, y + 30, { steps: 5 });
  await mouse.up();
}

const leftOf = async (element: Locator) => (await element.boundingBox())?.x ?? Number.NaN;

test('in Arabic the app runs from right to left and saves an expense', async ({
  page,
  request,
}) => {
  const catalogues = new Set<string>();
  page.on('request', (asked) => {
    const [language] = asked.url().match(/(?<=\/web\/)\w\w(?=-)/) ?? [];
    if (language) catalogues.add(language);
  });
  const button = (name: string) => page.getByRole('button', { name });
  const tab = (name: string) => page.getByRole('tab', { name });

  const { list } = await openNewTrip(page, request);
  await press(page, 'Back');
  await tab('Account').click();
  await button('Preferences').click();
  await button('Preferred language').click();
  expect([...catalogues]).toEqual([]);
  await page.getByRole('radio', { name: 'العربية' }).click();

  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  expect([...catalogues]).toEqual(['ar']);
  await button(arabic['general.back']).click();
  await tab(arabic['signed_in.tabbar.lists']).click();
  await swipe(button('Trip').first(), 150);
  await expect(button(arabic['general.more'])).toBeInViewport({ ratio: 0.9 });
  await swipe(button('Trip').first(), -100);
  await expect(button(arabic['general.more'])).toBeHidden();
  await button('Trip').first().click();
  await button(arabic['web.titles.add_transaction']).click();
  await field(page, arabic['signed_in.expenses.eg_dinner']).fill('عشاء');
  const amount = field(page, arabic['signed_in.transactions.amount_placeholder']);
  await amount.pressSequentially('12.30');
  const symbol = page.getByText('€', { exact: true }).first();
  expect(await leftOf(symbol)).toBeLessThan(await leftOf(amount));
  await button(arabic['signed_in.expenses.split_equal']).click();
  await button(arabic['general.save']).click();

  await expect(itemRow(page, 'عشاء')).toContainText('12.30');
  const expenses = await readRecords(request, 'expenses');
  expect(expenses.filter(({ list_id }) => list_id === list.id)).toMatchObject([
    { name: 'عشاء', amount: { fractional: 1230 } },
  ]);
  expect(await leftOf(tab(arabic['tabs.transactions']))).toBeGreaterThan(
    await leftOf(tab(arabic['tabs.settlements'])),
  );

  // Chrome decides by the page's language whether to translate it, before the app has loaded.
  await page.route('**/_expo/**', (route) => route.abort());
  await page.reload();
  await expect(page.locator('html')).toHaveAttribute('lang', 'ar');
});

/** Replaces the page's text nodes, as a browser's translator does. The words stay. */
function replaceTexts() {
  const copies = new WeakSet<Node>();
  const translator = new MutationObserver(() => {
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    const texts: Text[] = [];
    while (walker.nextNode()) texts.push(walker.currentNode as Text);
    for (const text of texts.filter((node) => !copies.has(node))) {
      const copy = new Text(text.data);
      copies.add(copy);
      text.replaceWith(copy);
    }
  });
  const changes = { childList: true, characterData: true, subtree: true };
  addEventListener('DOMContentLoaded', () => translator.observe(document.body, changes));
}

test('a page that the browser translates shows new members and corrected amounts', async ({
  page,
  request,
}) => {
  await page.addInitScript(replaceTexts);
  await openNewTrip(page, request);
  await startTransaction(page, 'Dinner', '30');
  await press(page, 'Split equally');
  await saveTransaction(page, 'Dinner');
  await itemRow(page, 'Dinner').click();
  await expect(shown(page, '€30.00').first()).toBeVisible();
  await press(page, 'Edit');
  await field(page, 'Amount').fill('90');
  await press(page, 'Save');
  await expect(shown(page, '€90.00').first()).toBeVisible();

  await page.goto('/');
  await row(page, 'Add new list').first().click();
  await field(page, 'List name').fill('Boston');
  await press(page, 'Next');
  await expect(shown(page, '1 member')).toBeVisible();
  await press(page, 'Add members');
  await page.getByRole('searchbox').fill('Ben');
  await press(page, 'Add `Ben`');
  await press(page, 'Add members');
  await press(page, 'Back');
  await expect(shown(page, '2 members')).toBeVisible();
});

test('at the first visit the page has the language of the app before it has loaded', async ({
  page,
}) => {
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'language', { value: location.search.slice(1) });
  });
  await page.route('**/*.js', (route) => route.abort());
  const inEnglish = ['lt-LT', 'pt-AO'];
  for (const locale of [...IETF_LANGUAGE_TAGS, ...inEnglish]) {
    await page.goto(`/?${locale}`);
    const language = inEnglish.includes(locale) ? 'en' : locale;
    await expect(page.locator('html')).toHaveAttribute('lang', language);
  }
});
