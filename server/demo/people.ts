import { drawFace } from './pictures';

/** Everybody in the demo household signs in with the same password. */
export const PASSWORD = 'sharing-is-fair';

const face = (
  background: string,
  skin: string,
  hair: string,
  cut: 'short' | 'long' | 'bun' | 'curly',
  shirt: string,
  glasses = false,
) => drawFace({ background, skin, hair, cut, shirt, glasses });

type DemoPerson = { name: [string, string]; email: string; city: string; drawing?: string };

const person = (details: DemoPerson) => details;

export const PEOPLE = {
  robin: person({
    name: ['Robin', 'de Vries'],
    email: 'demo@zelvanto.example',
    city: 'Utrecht',
    drawing: face('#cfe8ff', '#f1c8a4', '#6b4226', 'short', '#3d5afe'),
  }),
  mila: person({
    name: ['Mila', 'Janssen'],
    email: 'mila@zelvanto.example',
    city: 'Utrecht',
    drawing: face('#ffe0b8', '#f6d3b5', '#d8923f', 'long', '#2f8f83'),
  }),
  noah: person({ name: ['Noah', 'Bergström'], email: 'noah@zelvanto.example', city: 'Utrecht' }),
  priya: person({
    name: ['Priya', 'Nair'],
    email: 'priya@zelvanto.example',
    city: 'Utrecht',
    drawing: face('#d9f2d0', '#c98f65', '#1f1a1a', 'bun', '#e85d86'),
  }),
  lucas: person({
    name: ['Lucas', 'Moreau'],
    email: 'lucas@zelvanto.example',
    city: 'Lille',
    drawing: face('#ecdcff', '#8a5a3c', '#241a17', 'curly', '#f7c62f', true),
  }),
  sofia: person({
    name: ['Sofia', 'Rossi'],
    email: 'sofia@zelvanto.example',
    city: 'Amsterdam',
    drawing: face('#ffd6e0', '#eebd94', '#3a2419', 'long', '#5a3d6b'),
  }),
  emma: person({ name: ['Emma', 'de Vries'], email: 'emma@zelvanto.example', city: 'Zwolle' }),
  daan: person({
    name: ['Daan', 'Bakker'],
    email: 'daan@zelvanto.example',
    city: 'Amersfoort',
    drawing: face('#d5ecc2', '#f3cfae', '#c2572b', 'short', '#37474f', true),
  }),
};

export type Person = keyof typeof PEOPLE;
