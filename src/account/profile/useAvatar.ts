import { reportUnexpected } from '@/api/reportUnexpected';
import { analytics } from '@/platform/services/analytics';
import { usePictureChange } from '@/shell/pictures/usePictureChange';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { addAvatarThunk, deleteAvatarThunk } from '../thunks';
import { useUser } from '../useUser';

/** Props of the picker for the user's avatar. */
export function useAvatar() {
  const dispatch = useAppDispatch();
  const { id, avatar } = useAppSelector((state) => state.user);
  const { getUser } = useUser();

  const refreshUser = () => getUser().catch(reportUnexpected);
  const thenRefreshUser = (change: Promise<unknown>) =>
    change.then(refreshUser, (error) => {
      // The server may have made the change and only its answer was lost. The toast doesn't wait.
      refreshUser();
      throw error;
    });

  const { picked, loading, setImage } = usePictureChange({
    upload: ({ filename = '', mime, path }) =>
      thenRefreshUser(
        dispatch(addAvatarThunk(id, filename, mime, path)).then(() =>
          analytics.logEvent('avatar_upload'),
        ),
      ),
    remove: () => thenRefreshUser(dispatch(deleteAvatarThunk(id))),
  });

  const path = picked?.path ?? avatar.image?.medium;
  // A new photo shows while it is uploaded, the old one's removal only once the server has answered.
  return { image: path ? { path } : undefined, loading: loading && !picked, setImage };
}
