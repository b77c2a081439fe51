type Parameters = Record<string, unknown>;

const MAX_EVENTS = 200;

const events: { name: string; parameters?: Parameters }[] = [];
const userProperties: Record<string, string> = {};

/**
 * Keeps the latest events in memory; replace it here with a vendor's analytics service. Callers
 * neither await these functions nor catch errors, so they must never throw.
 */
export const analytics = {
  events: events as readonly (typeof events)[number][],
  userProperties: userProperties as Readonly<typeof userProperties>,
  logEvent(name: string, parameters?: Parameters) {
    events.push({ name, parameters });
    if (events.length > MAX_EVENTS) events.shift();
  },
  logLogin: (parameters: { method: string }) => analytics.logEvent('login', parameters),
  logScreenView: (parameters: { screen_name: string; screen_class: string }) =>
    analytics.logEvent('screen_view', parameters),
  setUserId: (id: string) => analytics.setUserProperty('id', id),
  setUserProperty(name: string, value: string) {
    userProperties[name] = value;
  },
};
