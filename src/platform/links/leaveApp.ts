import type { LeaveApp } from './leaveApp.web';
import { openUrl } from './openUrl';

export const leaveApp: LeaveApp = openUrl;
