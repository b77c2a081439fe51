import { setStringAsync } from 'expo-clipboard';

type ShareOutcome = 'shared' | 'copied' | 'dismissed';
export type ShareText = (text: { title: string; message: string }) => Promise<ShareOutcome>;

/** Falls back to copying the message to the clipboard when the browser can't share. */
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
