import { APP_SCHEME } from '@/api/configuration';
import { canOpenUrl, openUrl } from '@/platform/openUrl';

const HARMLESS = new RegExp(`^(https?|mailto|tel|${APP_SCHEME}):`, 'i');

/** Opens an address that came with a message or an advertisement, if the device can. */
export async function openOutsideUrl(url: string) {
  if (!HARMLESS.test(url)) return;
  try {
    if (await canOpenUrl(url)) await openUrl(url);
  } catch {
    // The user sees that nothing opened.
  }
}
