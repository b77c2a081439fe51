import type { SystemSettings } from '../systemSettings.web';

const page = () => ({ exists: jest.fn(() => true), open: jest.fn(async () => undefined) });

export const systemSettings: SystemSettings = { language: page(), notifications: page() };
