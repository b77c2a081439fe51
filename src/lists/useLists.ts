import type { ListNotificationSetting } from '@/api/entities/enumerations';
import { isZelvantoError, type ZelvantoErrorBody } from '@/api/errors';
import { path } from '@/api/paths';
import { listConfigurationContainerShape, listContainerShape } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useRequest } from '@/api/useRequest';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';

const listPath = (listId: string) => path`/lists/${listId}`;
const configurationPath = (listId: string) => path`/lists/${listId}/configuration`;

const okBody = <Body>(request: Promise<Body | ZelvantoErrorBody>): Promise<Body | false> =>
  request.then(
    (body) => !isZelvantoError(body) && body,
    (error) => {
      reportUnexpected(error);
      return false;
    },
  );

/** Requests for a single list that bypass the store. They resolve to false on failure. */
export function useLists() {
  const { get, patch } = useRequest();

  return {
    getList: (listId: string) => okBody(get(listContainerShape, listPath(listId))),
    getListNotificationSetting: (listId: string) =>
      okBody(get(listConfigurationContainerShape, configurationPath(listId))),
    setListNotificationSetting: (listId: string, notifications: ListNotificationSetting) =>
      okBody(
        patch(listConfigurationContainerShape, configurationPath(listId), {
          configuration: { notifications },
        }),
      ),
  };
}

export const useListByIdFromStore = (listId: string) =>
  useAppSelector((state) => selectList(state, listId));
