import { localPage } from './localPage';
import { openUrl } from './openUrl';

/** Fails when the device has no app for mails. */
export type OpenInbox = () => Promise<void>;

export const openInbox: OpenInbox = () => openUrl(localPage('/inbox') ?? 'mailto:');
