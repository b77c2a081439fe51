import type { LinkProps } from './linkProps.web';
import { openUrl } from './openUrl';

export const linkProps: LinkProps = (url) => ({
  role: 'link',
  // Fails only on a phone without a browser.
  onPress: () => openUrl(url).catch(() => undefined),
});
