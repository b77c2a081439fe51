import type { Avatar } from '@/api/records/images';
import type { AppParams } from '../routing/screenParams';

export const NotificationStyle = {
  /** What somebody else did: a card with their picture. */
  message: 'message',
  success: 'success',
  fail: 'fail',
} as const;
export type NotificationStyle = (typeof NotificationStyle)[keyof typeof NotificationStyle];

/** A screen of the root stack and what it is opened with. */
export type RouteData = {
  [Name in keyof AppParams]: { route: Name; params: AppParams[Name] };
}[keyof AppParams];

/** What a toast shows. Reports about the user's own actions have only a style and a body. */
export type InAppNotification = {
  style: NotificationStyle;
  title?: string;
  body?: string;
  avatar?: Avatar | null;
  /** Picks the colour behind the initials. */
  userId?: string | null;
  image?: string;
  /** Where a press leads. */
  routeData?: RouteData;
  /** What a press opens when there is no such screen. */
  url?: string;
};
