import type { light } from './light';

export type Appearance = 'light' | 'dark';

/** The light theme sets the shape: the dark one has the same colours under the same names. */
export type Theme = Omit<typeof light, 'mode'> & { mode: Appearance };
