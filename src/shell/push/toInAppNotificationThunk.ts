import type { PushData, PushMessage } from '@/platform/push.web';
import {
  getListMemberThunk,
  getSinglePaymentRequestThunk,
  isOnListThunk,
} from '@/state/recordThunks';
import { markPaymentsStale } from '@/state/refreshPayments';
import type { AppThunk } from '@/state/types';
import { type InAppNotification, NotificationStyle, type RouteData } from '../toasts/notification';
import { getNotificationRoute } from './notificationRoute';

/** Finds out whom a push message is from and where it leads. It never fails. */
export const toInAppNotificationThunk =
  ({ notification, data = {} }: PushMessage): AppThunk<Promise<InAppNotification>> =>
  async (dispatch) => {
    const sender = await dispatch(getSenderThunk(data));
    return {
      style: NotificationStyle.message,
      ...notification,
      ...sender,
      routeData: await dispatch(getOpenRouteThunk(data)),
      image: data.fcm_options?.image,
      url: data.url,
    };
  };

const getSenderThunk =
  ({
    list_id,
    actor_member_id,
    single_payment_request_id,
  }: PushData): AppThunk<Promise<Pick<InAppNotification, 'avatar' | 'userId'>>> =>
  async (dispatch) => {
    let sender = {};
    try {
      if (list_id && actor_member_id) {
        const container = await dispatch(getListMemberThunk(list_id, actor_member_id));
        sender = { avatar: container?.member.avatar, userId: container?.member.user_id };
      }
      if (single_payment_request_id) {
        const container = await dispatch(getSinglePaymentRequestThunk(single_payment_request_id));
        const beneficiary = container?.single_payment_request.beneficiary;
        sender = { avatar: beneficiary?.public_profile?.avatar, userId: beneficiary?.user?.id };
      }
    } catch {
      // The message is worth showing without a picture too.
    }
    return sender;
  };

const getOpenRouteThunk =
  (data: PushData): AppThunk<Promise<RouteData | undefined>> =>
  async (dispatch) => {
    const { resource, list_id = '' } = data;
    if (resource === 'single_payment_request') dispatch(markPaymentsStale());

    const route = getNotificationRoute(data);
    if (resource !== 'member' || !route) return route;
    // Somebody was removed from the list; it may have been the user.
    const isOnList = await dispatch(isOnListThunk(list_id)).catch(() => false);
    return isOnList ? route : undefined;
  };
