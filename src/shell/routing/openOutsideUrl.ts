import { openUrl } from '@/platform/links/openUrl';

/**
 * Opens a URL from a push message or an advertisement. On failure nothing opens; no error shows.
 */
export const openOutsideUrl = (url: string) => openUrl(url).catch(() => undefined);
