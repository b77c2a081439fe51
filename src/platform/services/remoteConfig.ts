import { buildConfiguration } from '../device/buildConfiguration';

type Values = Record<string, boolean | string>;

let defaults: Values = {};
let active: Values = {};
let latest = '';

/** Reads remote-config.json from the server. Replace it here with a vendor's service. */
export const remoteConfig = {
  setDefaults(values: Values) {
    defaults = values;
  },
  /** Returns whether the values changed. */
  async fetchAndActivate() {
    const answer = await fetch(`${buildConfiguration.OAUTH_SITE}/remote-config.json`);
    const text = await answer.text();
    if (!answer.ok || text === latest) return false;
    active = JSON.parse(text);
    latest = text;
    return true;
  },
  getValue(key: string) {
    const value = { ...defaults, ...active }[key];
    return { asBoolean: () => value === true, asString: () => String(value ?? '') };
  },
};
