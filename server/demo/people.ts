/*
 * Holds the demo household as a fixed record, keyed by first name. The faces are drawn as SVG text
 * once, when the module loads, and the keys become the type that other code uses to name a person.
 */
import { drawFace } from './pictures';

/** Everybody in the demo household signs in with the same password. */
export const PASSWORD = 'sharing-is-fair';

/**
 * `name` is a pair of first and last name. `drawing` stays out for people without a picture.
 */
type DemoPerson = { name: [string, string]; email: string; city: string; drawing?: string };

/**
 * `satisfies` checks each entry but keeps the literal keys, which `Person` needs; an annotation
 * with `Record<string, …>` would widen them to any string.
 */
const people = {
  robin: {
    name: ['Robin', 'de Vries'],
    email: 'demo@zelvanto.example',
    city: 'Utrecht',
    drawing: drawFace('#cfe8ff', '#f1c8a4', '#6b4226', 'short', '#3d5afe'),
  },
  mila: {
    name: ['Mila', 'Janssen'],
    email: 'mila@zelvanto.example',
    city: 'Utrecht',
    drawing: drawFace('#ffe0b8', '#f6d3b5', '#d8923f', 'long', '#2f8f83'),
  },
  noah: { name: ['Noah', 'Bergström'], email: 'noah@zelvanto.example', city: 'Utrecht' },
  priya: {
    name: ['Priya', 'Nair'],
    email: 'priya@zelvanto.example',
    city: 'Utrecht',
    drawing: drawFace('#d9f2d0', '#c98f65', '#1f1a1a', 'bun', '#e85d86'),
  },
  lucas: {
    name: ['Lucas', 'Moreau'],
    email: 'lucas@zelvanto.example',
    city: 'Lille',
    drawing: drawFace('#ecdcff', '#8a5a3c', '#241a17', 'curly', '#f7c62f', true),
  },
  sofia: {
    name: ['Sofia', 'Rossi'],
    email: 'sofia@zelvanto.example',
    city: 'Amsterdam',
    drawing: drawFace('#ffd6e0', '#eebd94', '#3a2419', 'long', '#5a3d6b'),
  },
  emma: { name: ['Emma', 'de Vries'], email: 'emma@zelvanto.example', city: 'Zwolle' },
  daan: {
    name: ['Daan', 'Bakker'],
    email: 'daan@zelvanto.example',
    city: 'Amersfoort',
    drawing: drawFace('#d5ecc2', '#f3cfae', '#c2572b', 'short', '#37474f', true),
  },
} satisfies Record<string, DemoPerson>;

export type Person = keyof typeof people;

/**
 * Widened to `DemoPerson`, so `drawing` can be read on everybody and is undefined where an entry
 * has none.
 */
export const PEOPLE: Record<Person, DemoPerson> = people;
