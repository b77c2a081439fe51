import type { CanOpenUrl, OpenUrl } from '../openUrl.web';

export const canOpenUrl = jest.fn<ReturnType<CanOpenUrl>, Parameters<CanOpenUrl>>(async () => true);
export const openUrl = jest.fn<ReturnType<OpenUrl>, Parameters<OpenUrl>>(async () => undefined);
