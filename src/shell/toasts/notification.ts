import type { Avatar } from '@/api/records/images';
import type { AppParams } from '../routing/screenParams';

export const NotificationStyle = {
  /** A push message about another user's action: a card with their avatar. */
  message: 'message',
  success: 'success',
  fail: 'fail',
} as const;
export type NotificationStyle = (typeof NotificationStyle)[keyof typeof NotificationStyle];

/** A screen of the root stack and its params. */
export type RouteData = {
  [Name in keyof AppParams]: { route: Name; params: AppParams[Name] };
}[keyof AppParams];

/** The content of a toast. Success and failure toasts have only a style and a body. */
export type InAppNotification = {
  style: NotificationStyle;
  title?: string;
  body?: string;
  avatar?: Avatar | null;
  /** Determines the avatar's background colour. */
  userId?: string | null;
  image?: string;
  /** The screen that a press opens. */
  routeData?: RouteData;
  /** The URL that a press opens when there is no screen to open. */
  url?: string;
};
