import { useState } from 'react';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useFailureToast } from '../toasts/useFailureToast';

/** Both put the result into the store, and reject without showing anything. */
type Requests = {
  upload: (picture: PickedImage) => Promise<unknown>;
  remove: () => Promise<unknown>;
};

/**
 * Sends each change of an `OImagePicker` to the server at once. Show `picked` while there is one,
 * else the stored picture: after a failure the stored one then returns, with a fail toast.
 */
export function usePictureChange({ upload, remove }: Requests) {
  const showError = useFailureToast();
  const [running, setRunning] = useState<{ picked?: PickedImage }>();
  const [hasChanged, setHasChanged] = useState(false);

  async function setImage(picked?: PickedImage) {
    const change = { picked };
    setRunning(change);
    const request = picked ? upload(picked) : remove();
    try {
      await request;
      setHasChanged(true);
    } catch (error) {
      showError(error);
    }
    setRunning((latest) => (latest === change ? undefined : latest));
  }

  return { picked: running?.picked, loading: running !== undefined, hasChanged, setImage };
}
