import { openUrl } from './openUrl';

/** Opens WhatsApp with the message ready to send, or its web page where it isn't installed. */
export const shareOnWhatsApp = (message: string) =>
  openUrl(`https://wa.me/?text=${encodeURIComponent(message)}`);
