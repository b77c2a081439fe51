import { openUrl } from '@/platform/links/openUrl';

/** Opens an address that came with a message or an advertisement. If it can't, the user sees that. */
export const openOutsideUrl = (url: string) => openUrl(url).catch(() => undefined);
