import { dictionaryOf, orAbsent, record, recordOrEmpty, text, Unreadable } from '@/api/shape';
import type { PushMessage } from '@/platform/services/push.web';

const messageShape = recordOrEmpty({
  notification: recordOrEmpty({ title: orAbsent(text), body: orAbsent(text) }),
  data: recordOrEmpty({
    fcm_options: orAbsent(record({ image: text })),
    // Only its presence matters, whatever its type.
    badge: (value) => (value ? 'badge' : undefined),
  }),
});

/** Keeps the title, the body, the picture and those data fields that are texts. */
export function readPushMessage(value: unknown): PushMessage {
  const message = messageShape(value);
  if (message instanceof Unreadable) return {};
  const { notification, data } = message;
  return {
    notification: { title: notification.title, body: notification.body },
    data: { ...dictionaryOf(text)(data), fcm_options: data.fcm_options },
  };
}
