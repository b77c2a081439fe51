import type { AfterMissedMessages, JoinTabs } from './tabs.web';

// No-ops: a phone has no tabs.
export const joinTabs: JoinTabs = () => () => undefined;
export const afterMissedMessages: AfterMissedMessages = () => undefined;
