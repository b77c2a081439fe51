import type { light } from './light';

export type Appearance = 'light' | 'dark';

/** Derived from the light theme, so the dark theme must define the same colour names. */
export type Theme = Omit<typeof light, 'mode'> & { mode: Appearance };
