import { handledByCaller } from '@/api/endpoints/requests';
import { reportUnexpected } from '@/api/reportUnexpected';
import type { PushMessage } from '@/platform/services/push.web';
import { useAppDispatch } from '@/state/hooks';
import { getListMemberThunk, getSinglePaymentRequestThunk } from '@/state/sync/recordThunks';
import type { AppDispatch } from '@/state/types';
import { type InAppNotification, NotificationStyle } from '../toasts/notification';
import { getNotificationRoute } from './notificationRoute';

export function useNotifications() {
  const dispatch = useAppDispatch();

  /** Converts a push message to a toast, adding the sender's avatar and the route to open. */
  async function toInAppNotification(message: PushMessage): Promise<InAppNotification> {
    const { notification, data } = message;
    return {
      style: NotificationStyle.message,
      ...notification,
      ...(await getAvatar(dispatch, message)),
      routeData: await getNotificationRoute(dispatch, message),
      image: data?.fcm_options?.image,
      url: data?.url,
    };
  }

  return { toInAppNotification };
}

/** Fetches the avatar and user id of the message's sender, if possible. */
async function getAvatar(
  dispatch: AppDispatch,
  { data: { list_id, actor_member_id, single_payment_request_id } = {} }: PushMessage,
) {
  let sender: Pick<InAppNotification, 'avatar' | 'userId'> = { avatar: null, userId: null };
  try {
    if (list_id && actor_member_id) {
      const container = await dispatch(
        getListMemberThunk(list_id, actor_member_id, handledByCaller),
      );
      if (container) sender = { avatar: container.member.avatar, userId: container.member.user_id };
    }
    if (single_payment_request_id) {
      const container = await dispatch(
        getSinglePaymentRequestThunk(single_payment_request_id, handledByCaller),
      );
      const beneficiary = container?.single_payment_request.beneficiary;
      if (beneficiary) {
        sender = { avatar: beneficiary.public_profile?.avatar, userId: beneficiary.user?.id };
      }
    }
  } catch (error) {
    // The message is still shown, without an avatar.
    reportUnexpected(error);
  }
  return sender;
}
