import { encryptedStorage } from './encryptedStorage';
import { keyStore } from './keyStore';

/** Browsers can refuse to store a site's data. The app then runs without it. */
export const canStore = () =>
  Promise.all([
    encryptedStorage.write(new Map()),
    keyStore.setItem('zelvantoStore', 'canStore', 'yes'),
  ]).then(
    () => true,
    () => false,
  );
