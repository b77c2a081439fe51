import { useTranslation } from '@/localisation/useTranslation';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppSelector } from '@/state/hooks';
import { useLock } from '@/state/useLock';
import { useMutation } from '@/state/useMutation';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { listArchiveThunk } from '../thunks';

export function ArchiveList({ listId, isArchived }: { listId: string; isArchived: boolean }) {
  const { t } = useTranslation();
  const showError = useFailureToast();
  const userId = useAppSelector(({ user }) => user.id);
  const [archive, { loading }] = useMutation(listArchiveThunk);
  const toggle = useLock(() => archive(listId, userId, !isArchived, false).catch(showError));

  return (
    <InsetGroupedListSectionItem
      type={InsetGroupedSectionItemType.Label}
      icon={{ source: 'archive' }}
      label={t(isArchived ? 'signed_in.list.unarchive' : 'signed_in.list.archive')}
      arrow={false}
      loading={loading}
      onPress={toggle}
    />
  );
}
