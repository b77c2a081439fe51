import { buildConfiguration } from './buildConfiguration';

const DEFAULTS = {
  ideal_enabled: true,
  paypal_enabled: true,
  bancontact_enabled: true,
  advertisement_data: '',
};

let latest = '';

/**
 * Gives what has changed since the last time, or nothing. It reads a document of the server; a
 * vendor's service takes its place here.
 */
export async function fetchRemoteConfig(): Promise<typeof DEFAULTS | undefined> {
  const answer = await fetch(`${buildConfiguration.OAUTH_SITE}/remote-config.json`);
  const text = await answer.text();
  if (!answer.ok || text === latest) return undefined;
  const values = { ...DEFAULTS, ...JSON.parse(text) };
  latest = text;
  return values;
}
