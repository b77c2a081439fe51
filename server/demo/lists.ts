/*
 * Holds the demo lists as plain data, with the types that keep them in shape. Nothing is stored
 * here: fillWithHousehold hands the lists one by one to addList, which creates the members and
 * replays entries and settlements by age. Dates are numbers of days before now, so the data stays
 * equally fresh at every start. People, guests, parts and payers are tied together by name only,
 * because ids are hashed from the list's name and the person's; a misspelt guest would yield an id
 * without a member, and the compiler would not notice.
 */
import type { Person } from './people';
import type { SCENES } from './pictures';

/** A key of `PEOPLE`, or the name of a guest without an account. */
type Name = string;

/** An expense has a payer, an income a receiver; with neither it is a money transfer. */
export type DemoEntry = {
  /**
   * Whole days before the moment of filling. The oldest entry also sets the age of its list: 310
   * days in 'The old flat' makes that list 311 days old, which still fits within the 320 days that
   * the accounts have existed.
   */
  daysAgo: number;
  /**
   * Part of the entry's id, together with the list's name and daysAgo. 'Court' can therefore occur
   * five times in the padel list, each on another day, but two entries with the same name on the
   * same day would share an id.
   */
  name: string;
  /**
   * The fractional amount in the entry's own currency, or in the list's if it has none: the 38900
   * for the car from Oslo is in EUR although the list is in NOK. It is divided by weight, so 1860
   * with the weights 1, 1 and 2 gives 465, 465 and 930.
   */
  cents: number;
  /**
   * One of the numbers below. Left out, as for money transfers, it makes the stored category null.
   */
  category?: number;
  /** The currency in which it was paid, if it differs from the list's. */
  currency?: string;
  /** The weight of each person's share; by default it is split equally between all. */
  parts?: Record<Name, number>;
} & ({ payer: Name } | { receiver: Name } | { from: Name; to: Name });

/** A settlement, and the members who have since paid their commitments. */
export type DemoSettlement = { daysAgo: number; paidBy: 'all' | Name[] };

/**
 * Everything that addList needs for one list. Names used in entries, settlements and groups must
 * occur in people or guests of the same list, as a member's id holds only for that list.
 */
export type DemoList = {
  /**
   * Must be unique among the lists, because the ids of the list, its members, entries and split
   * templates all start from it. A new name changes all of them, and 'Lisbon' is also written out
   * in addPayables.
   */
  name: string;
  /**
   * EUR if left out. Entries without a currency of their own are taken to be in this one.
   */
  currency?: string;
  /**
   * Names the drawing that is stored as the list's SVG image. Without it the image is null, as for
   * 'Board games'.
   */
  picture?: keyof typeof SCENES;
  /**
   * Each needs an account in PEOPLE, as the member is made from that user. Include 'robin'
   * wherever there are settlements, since he is the member who settles. In a split without parts
   * these people come before the guests.
   */
  people: Person[];
  /** Members without an account, by name; those with an email address were invited by mail. */
  guests?: Record<Name, string | null>;
  /**
   * Archives the list for Robin only; the other members keep it among their current lists.
   */
  archived?: boolean;
  /**
   * May be in any order, since addList sorts them by age before adding them; only entries of the
   * same day are added in the order given here. An empty array is allowed and gives a list of 3
   * days old.
   */
  entries: DemoEntry[];
  /**
   * Each settlement takes place half a day after its daysAgo, and the payments are marked 2 days
   * later. One with payers should therefore be at least 3 days old: 3 puts the marking half a day
   * ago, while 2 would put it in the future.
   */
  settled?: DemoSettlement[];
  /**
   * Saved ways to split, stored as split templates of the type 'factor'. The numbers are relative
   * weights, not amounts or percentages: with 3, 3, 2 and 2 an amount of 10000 comes to 3000,
   * 3000, 2000 and 2000. Members who are not named have no part in it.
   */
  groups?: { name: string; parts: Record<Name, number> }[];
};

/**
 * Category ids, which addEntry copies into the stored entry as they are, with 'suggested' as their
 * source. A value of 0 would not work as an id here, because addEntry treats it as no category.
 */
const FLIGHT = 10000100;
const TRAIN = 10000200;
const TRAM = 10000300;
const CAR = 10000500;
const FUEL = 10000600;
const STAY = 10000800;
const GROCERIES = 20000100;
const RESTAURANT = 20000200;
const COFFEE = 20000300;
const DRINKS = 20000400;
const TAKEAWAY = 20000500;
const PHARMACY = 30000100;
const RENT = 40000100;
const ENERGY = 40000200;
const INTERNET = 40000400;
const FURNITURE = 40000500;
const REPAIR = 40000600;
const CLEANING = 40000700;
const TICKETS = 50000100;
const SPORTS = 50000300;
const PRESENTS = 50000400;
const GAMES = 50000600;
const PETS = 50000700;
const REFUND = 60000300;

/** A monthly bill, most recently paid `latest` days ago. */
const monthly = (
  months: number,
  latest: number,
  entry: { name: string; cents: number; payer: Name; category: number },
) => Array.from({ length: months }, (_, month) => ({ ...entry, daysAgo: latest + month * 30 }));

/**
 * Robin is in every list, so the demo account sees them all. Together they cover the special
 * cases: no entries, guests, foreign currencies, archived lists, and settlements paid by all, by
 * one or by nobody. In 'Canal Street 12' the energy bill falls 12, 42, 72, 102 and 132 days ago.
 * The settlement of 92 days ago runs after the two oldest, that of 34 days ago after the next two,
 * and the latest bill comes after both. When adding an entry, check on which side of a settlement
 * its age puts it.
 */
export const LISTS: DemoList[] = [
  {
    name: 'Canal Street 12',
    picture: 'home',
    people: ['robin', 'mila', 'noah', 'priya'],
    settled: [
      { daysAgo: 92, paidBy: 'all' },
      { daysAgo: 34, paidBy: ['noah'] },
    ],
    groups: [
      { name: 'Upstairs', parts: { robin: 1, mila: 1 } },
      { name: 'By room size', parts: { robin: 3, mila: 3, noah: 2, priya: 2 } },
    ],
    entries: [
      ...monthly(5, 12, {
        name: 'Electricity and gas',
        cents: 18740,
        payer: 'priya',
        category: ENERGY,
      }),
      ...monthly(5, 9, { name: 'Internet', cents: 4250, payer: 'noah', category: INTERNET }),
      ...monthly(4, 20, { name: 'Cleaner', cents: 8000, payer: 'mila', category: CLEANING }),
      {
        daysAgo: 0,
        name: 'Groceries for the week',
        cents: 6385,
        payer: 'robin',
        category: GROCERIES,
      },
      { daysAgo: 1, name: 'Pancake Sunday', cents: 2140, payer: 'mila', category: GROCERIES },
      { daysAgo: 3, name: 'Dishwasher tablets', cents: 1199, payer: 'priya', category: CLEANING },
      { daysAgo: 5, name: 'Groceries', cents: 4872, payer: 'noah', category: GROCERIES },
      { daysAgo: 6, name: 'New shower curtain', cents: 2495, payer: 'robin', category: FURNITURE },
      { daysAgo: 8, name: 'Old sofa sold', cents: 12000, receiver: 'robin', category: REFUND },
      { daysAgo: 10, name: 'Money for the groceries', cents: 2500, from: 'noah', to: 'mila' },
      { daysAgo: 13, name: 'Groceries', cents: 5718, payer: 'mila', category: GROCERIES },
      {
        daysAgo: 16,
        name: 'Paint for the upstairs hall',
        cents: 8990,
        payer: 'robin',
        parts: { robin: 1, mila: 1 },
        category: REPAIR,
      },
      {
        daysAgo: 19,
        name: 'Pizza after moving the piano',
        cents: 4650,
        payer: 'priya',
        category: TAKEAWAY,
      },
      { daysAgo: 26, name: 'Groceries', cents: 7023, payer: 'robin', category: GROCERIES },
      {
        daysAgo: 41,
        name: 'Washing machine repair',
        cents: 13500,
        payer: 'robin',
        category: REPAIR,
      },
      { daysAgo: 48, name: 'Groceries', cents: 6164, payer: 'priya', category: GROCERIES },
      { daysAgo: 55, name: 'House party drinks', cents: 9480, payer: 'noah', category: DRINKS },
      {
        daysAgo: 63,
        name: 'Plants for the balcony',
        cents: 3875,
        payer: 'mila',
        category: FURNITURE,
      },
      { daysAgo: 77, name: 'Groceries', cents: 5599, payer: 'robin', category: GROCERIES },
      { daysAgo: 98, name: 'Light bulbs', cents: 2196, payer: 'noah', category: REPAIR },
      { daysAgo: 110, name: 'Groceries', cents: 8237, payer: 'mila', category: GROCERIES },
      { daysAgo: 121, name: 'Council tax', cents: 31260, payer: 'robin', category: RENT },
    ],
  },
  {
    name: 'Lisbon',
    picture: 'lisbon',
    people: ['robin', 'mila', 'sofia', 'lucas'],
    entries: [
      { daysAgo: 47, name: 'Flights', cents: 58812, payer: 'sofia', category: FLIGHT },
      { daysAgo: 45, name: 'Apartment in Alfama', cents: 49600, payer: 'robin', category: STAY },
      { daysAgo: 4, name: 'Airport metro', cents: 740, payer: 'lucas', category: TRAM },
      {
        daysAgo: 4,
        name: 'Dinner at the viewpoint',
        cents: 11850,
        payer: 'mila',
        category: RESTAURANT,
      },
      { daysAgo: 3, name: 'Custard tarts', cents: 960, payer: 'robin', category: COFFEE },
      { daysAgo: 3, name: 'Tram 28', cents: 1240, payer: 'robin', category: TRAM },
      {
        daysAgo: 3,
        name: 'Tile museum',
        cents: 2400,
        payer: 'sofia',
        parts: { robin: 1, mila: 1, sofia: 1 },
        category: TICKETS,
      },
      {
        daysAgo: 2,
        name: 'Surf lesson',
        cents: 13500,
        payer: 'lucas',
        parts: { lucas: 1, robin: 1, mila: 1 },
        category: SPORTS,
      },
      { daysAgo: 2, name: 'Grilled sardines', cents: 8325, payer: 'sofia', category: RESTAURANT },
      { daysAgo: 1, name: 'Taxi to the airport', cents: 1975, payer: 'lucas', category: 10000400 },
    ],
  },
  {
    name: 'Pixel the cat',
    picture: 'cat',
    people: ['robin', 'mila'],
    entries: [
      { daysAgo: 2, name: 'Cat food', cents: 3290, payer: 'mila', category: PETS },
      { daysAgo: 18, name: 'Vet: vaccination', cents: 6450, payer: 'robin', category: PETS },
      { daysAgo: 33, name: 'Scratching post', cents: 4499, payer: 'robin', category: PETS },
      { daysAgo: 39, name: 'Cat food', cents: 3290, payer: 'mila', category: PETS },
      { daysAgo: 52, name: 'Flea drops', cents: 1875, payer: 'mila', category: PHARMACY },
    ],
  },
  {
    name: 'Skiing in Hemsedal',
    currency: 'NOK',
    picture: 'mountains',
    people: ['robin', 'noah', 'emma', 'daan'],
    entries: [
      { daysAgo: 74, name: 'Cabin', cents: 1420000, payer: 'noah', category: STAY },
      {
        daysAgo: 73,
        name: 'Car from Oslo',
        cents: 38900,
        payer: 'robin',
        currency: 'EUR',
        category: CAR,
      },
      { daysAgo: 72, name: 'Lift passes', cents: 912000, payer: 'emma', category: SPORTS },
      {
        daysAgo: 72,
        name: 'Groceries for the cabin',
        cents: 184350,
        payer: 'daan',
        category: GROCERIES,
      },
      { daysAgo: 71, name: 'Waffles on the slope', cents: 39600, payer: 'robin', category: COFFEE },
      { daysAgo: 70, name: 'Fuel', cents: 76420, payer: 'daan', category: FUEL },
      { daysAgo: 40, name: 'My part of the cabin', cents: 250000, from: 'robin', to: 'noah' },
    ],
  },
  {
    name: 'Padel on Tuesday',
    picture: 'padel',
    people: ['robin', 'daan', 'priya'],
    guests: { Joost: null, Wieke: 'wieke@zelvanto.example' },
    settled: [{ daysAgo: 60, paidBy: 'all' }],
    entries: [
      {
        daysAgo: 2,
        name: 'Court',
        cents: 2800,
        payer: 'daan',
        parts: { robin: 1, daan: 1, priya: 1, Joost: 1 },
        category: SPORTS,
      },
      {
        daysAgo: 9,
        name: 'Court',
        cents: 2800,
        payer: 'robin',
        parts: { robin: 1, daan: 1, Joost: 1, Wieke: 1 },
        category: SPORTS,
      },
      {
        daysAgo: 9,
        name: 'Drinks at the club',
        cents: 1860,
        payer: 'Joost',
        parts: { robin: 1, daan: 1, Joost: 2 },
        category: DRINKS,
      },
      { daysAgo: 16, name: 'Balls', cents: 1495, payer: 'priya', category: SPORTS },
      {
        daysAgo: 16,
        name: 'Court',
        cents: 2800,
        payer: 'priya',
        parts: { robin: 1, daan: 1, priya: 1, Joost: 1 },
        category: SPORTS,
      },
      {
        daysAgo: 65,
        name: 'Court',
        cents: 2800,
        payer: 'robin',
        parts: { robin: 1, daan: 1, priya: 1, Joost: 1 },
        category: SPORTS,
      },
      {
        daysAgo: 72,
        name: 'Court',
        cents: 2800,
        payer: 'daan',
        parts: { robin: 1, daan: 1, priya: 1, Joost: 1 },
        category: SPORTS,
      },
    ],
  },
  {
    name: 'Mum turns sixty',
    picture: 'cake',
    people: ['robin', 'emma'],
    guests: { 'Uncle Henk': null },
    entries: [
      { daysAgo: 6, name: 'Restaurant deposit', cents: 15000, payer: 'emma', category: RESTAURANT },
      { daysAgo: 11, name: 'Photo book', cents: 5985, payer: 'robin', category: PRESENTS },
      {
        daysAgo: 14,
        name: 'Balloons and candles',
        cents: 2340,
        payer: 'Uncle Henk',
        category: PRESENTS,
      },
    ],
  },
  {
    name: 'Dinner club',
    picture: 'dinner',
    people: ['robin', 'sofia', 'lucas', 'priya'],
    settled: [{ daysAgo: 21, paidBy: [] }],
    entries: [
      { daysAgo: 22, name: 'Ramen evening', cents: 5240, payer: 'lucas', category: GROCERIES },
      { daysAgo: 50, name: 'Tacos at Sofia’s', cents: 6115, payer: 'sofia', category: GROCERIES },
      { daysAgo: 78, name: 'Curry and naan', cents: 4830, payer: 'priya', category: GROCERIES },
    ],
  },
  {
    name: 'Day in London',
    currency: 'GBP',
    picture: 'london',
    people: ['robin', 'emma', 'daan'],
    settled: [{ daysAgo: 128, paidBy: 'all' }],
    entries: [
      {
        daysAgo: 133,
        name: 'Train tickets',
        cents: 26700,
        payer: 'robin',
        currency: 'EUR',
        category: TRAIN,
      },
      { daysAgo: 132, name: 'Fish and chips', cents: 4350, payer: 'daan', category: RESTAURANT },
      { daysAgo: 132, name: 'Musical', cents: 13500, payer: 'emma', category: TICKETS },
    ],
  },
  {
    name: 'Allotment',
    picture: 'garden',
    people: ['robin', 'daan'],
    guests: { 'Mrs Smit': null },
    entries: [
      { daysAgo: 7, name: 'Pumpkins sold', cents: 4200, receiver: 'Mrs Smit', category: REFUND },
      { daysAgo: 24, name: 'Seeds', cents: 2665, payer: 'daan', category: FURNITURE },
      { daysAgo: 57, name: 'Greenhouse glass', cents: 9400, payer: 'robin', category: REPAIR },
    ],
  },
  {
    name: 'Board games',
    people: ['robin', 'noah', 'lucas'],
    entries: [],
  },
  {
    name: 'Summer festival',
    picture: 'festival',
    people: ['robin', 'sofia', 'noah', 'priya'],
    archived: true,
    settled: [{ daysAgo: 170, paidBy: 'all' }],
    entries: [
      { daysAgo: 176, name: 'Festival tickets', cents: 72000, payer: 'sofia', category: TICKETS },
      {
        daysAgo: 175,
        name: 'Two rounds',
        cents: 16,
        payer: 'robin',
        currency: 'XFC',
        category: DRINKS,
      },
      { daysAgo: 175, name: 'Tent', cents: 11900, payer: 'noah', category: GAMES },
      { daysAgo: 174, name: 'Breakfast', cents: 3350, payer: 'priya', category: COFFEE },
    ],
  },
  {
    name: 'The old flat',
    people: ['robin', 'daan'],
    archived: true,
    settled: [{ daysAgo: 280, paidBy: 'all' }],
    entries: [
      { daysAgo: 284, name: 'Moving van', cents: 12900, payer: 'daan', category: CAR },
      { daysAgo: 283, name: 'Deposit back', cents: 90000, receiver: 'robin', category: REFUND },
      { daysAgo: 310, name: 'Internet', cents: 3900, payer: 'robin', category: INTERNET },
    ],
  },
];
