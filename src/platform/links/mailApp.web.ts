import { localPage } from './localPage';
import { openUrl } from './openUrl';

/** Opens the mail app. Rejects when the device has none. */
export type OpenInbox = () => Promise<void>;

export const openInbox: OpenInbox = () => openUrl(localPage('/inbox') ?? 'mailto:');
