import { setStringAsync } from 'expo-clipboard';

type ShareOutcome = 'shared' | 'copied' | 'dismissed';
export type ShareText = (text: { title: string; message: string }) => Promise<ShareOutcome>;

/** Browsers without a share sheet put the message on the clipboard. */
export const shareText: ShareText = async ({ title, message }) => {
  try {
    await navigator.share({ title, text: message });
    return 'shared';
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return 'dismissed';
    await setStringAsync(message);
    return 'copied';
  }
};
