import { expect, type Page } from '@playwright/test';
import { press } from './people';

export async function choosePicture(page: Page, path: string) {
  await press(page, 'Edit Picture');
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Choose from library');
  await (await chooser).setFiles(path);
}

export async function addPicture(page: Page) {
  await choosePicture(page, 'src/assets/img/icon.png');
  await press(page, 'Done');
  // Until then, nothing can be typed on the page beneath.
  await expect(page.getByRole('dialog')).toHaveCount(0);
}
