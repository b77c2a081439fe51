import type { HasPermission, RequestPermission } from '../permissions.web';

export const hasPermission = jest.fn<Promise<boolean>, Parameters<HasPermission>>(async () => true);
export const requestPermission = jest.fn<Promise<boolean>, Parameters<RequestPermission>>(
  async () => true,
);
export const openPermissionSettings = jest.fn(async () => {});
