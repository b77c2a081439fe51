import type { ListNotificationSetting } from '@/api/entities/enumerations';
import { path } from '@/api/paths';
import type { ListConfigurationContainer, ListContainer } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useRequest } from '@/api/useRequest';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';

const listPath = (listId: string) => path`/lists/${listId}`;
const configurationPath = (listId: string) => path`/lists/${listId}/configuration`;

/** Requests for a single list that bypass the store. They resolve to false on failure. */
export function useLists() {
  const { get, patch, lastAnswer } = useRequest();

  const okBody = <Body>(request: Promise<Body>): Promise<Body | false> =>
    request.then(
      (body) => lastAnswer().ok && body,
      (error) => {
        reportUnexpected(error);
        return false;
      },
    );

  return {
    getList: (listId: string) => okBody(get<ListContainer>(listPath(listId))),
    getListNotificationSetting: (listId: string) =>
      okBody(get<ListConfigurationContainer>(configurationPath(listId))),
    setListNotificationSetting: (listId: string, notifications: ListNotificationSetting) =>
      okBody(
        patch<ListConfigurationContainer>(configurationPath(listId), {
          configuration: { notifications },
        }),
      ),
  };
}

export const useListByIdFromStore = (listId: string) =>
  useAppSelector((state) => selectList(state, listId));
