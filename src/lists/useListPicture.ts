import { usePictureChange } from '@/shell/pictures/usePictureChange';
import { useAppDispatch } from '@/state/hooks';
import { addListImageThunk, deleteListImageThunk } from './thunks';

export function useListPicture(listId: string) {
  const dispatch = useAppDispatch();
  return usePictureChange({
    upload: ({ filename = '', mime, path }) =>
      dispatch(addListImageThunk(listId, filename, mime, path)),
    remove: () => dispatch(deleteListImageThunk(listId)),
  });
}
