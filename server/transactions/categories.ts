import { type Context, Hono } from 'hono';
import { z } from 'zod';
import type { CategoryContainer } from '@/api/records/categories';
import { readBody } from '../http/body';

type Language = 'en' | 'nl' | 'de';
type Texts = [en: string, nl: string, de: string];

const MAIN: Record<number, Texts> = {
  10000000: ['Travel and transport', 'Reizen en vervoer', 'Reisen und Verkehr'],
  20000000: ['Food and drinks', 'Eten en drinken', 'Essen und Trinken'],
  30000000: ['Health and care', 'Gezondheid en zorg', 'Gesundheit und Pflege'],
  40000000: ['Home', 'Wonen', 'Wohnen'],
  50000000: ['Leisure and shopping', 'Vrije tijd en winkelen', 'Freizeit und Einkaufen'],
  60000000: ['Money', 'Geld', 'Geld'],
  999900000: ['Other', 'Overig', 'Sonstiges'],
};

/** The id is main id + sub id. `words` suggest it for a description, unless a row above has one that fits. */
// biome-ignore format: a table reads better this way.
const CATEGORIES: [id: number, icon: string, texts: Texts, words: string][] = [
  [10000100, 'plane', ['Flight', 'Vlucht', 'Flug'], 'flight vlucht flug plane airport vliegtuig vliegticket flugzeug'],
  [10000300, 'bus', ['Bus and metro', 'Bus en metro', 'Bus und U-Bahn'], 'bus metro tram subway underground'],
  [10000200, 'train', ['Train', 'Trein', 'Zug'], 'train trein zug rail railway ns bahn'],
  [10000400, 'taxi', ['Taxi', 'Taxi', 'Taxi'], 'taxi cab ride'],
  [10000500, 'car', ['Car rental', 'Autohuur', 'Mietwagen'], 'rental autohuur mietwagen car auto'],
  [10000600, 'gas-pump', ['Fuel', 'Brandstof', 'Tanken'], 'fuel brandstof tanken petrol diesel benzine benzin charging'],
  [10000700, 'square-parking', ['Parking and toll', 'Parkeren en tol', 'Parken und Maut'], 'parking parkeren parken toll tol maut vignette'],
  [10000800, 'bed', ['Accommodation', 'Verblijf', 'Unterkunft'], 'accommodation verblijf unterkunft hotel hostel cabin apartment camping'],
  [10000900, 'ship', ['Ferry', 'Veerboot', 'Fähre'], 'ferry veerboot fähre boat boot'],
  [10099999, 'suitcase', ['Other travel', 'Overige reiskosten', 'Sonstige Reisekosten'], 'reizen reisen travel trip'],
  [20000100, 'cart-shopping', ['Groceries', 'Boodschappen', 'Lebensmittel'], 'groceries boodschappen lebensmittel supermarket supermarkt market'],
  [20000200, 'utensils', ['Restaurant', 'Restaurant', 'Restaurant'], 'restaurant dinner lunch brunch pizza sushi tapas'],
  [20000300, 'mug-hot', ['Coffee', 'Koffie', 'Kaffee'], 'coffee koffie kaffee cafe tea breakfast ontbijt cake'],
  [20000400, 'beer-mug-empty', ['Drinks', 'Drankjes', 'Getränke'], 'drinks drankjes getränke bar beer bier wine wijn wein pub round'],
  [20000500, 'burger', ['Takeaway', 'Afhaalmaaltijd', 'Essen zum Mitnehmen'], 'takeaway afhaal mitnehmen delivery snack kebab fries'],
  [20099999, 'bowl-food', ['Other food', 'Overig eten', 'Sonstiges Essen'], 'food eten essen'],
  [30000100, 'pills', ['Pharmacy', 'Apotheek', 'Apotheke'], 'pharmacy apotheek apotheke medicine drugstore drogist'],
  [30000200, 'user-doctor', ['Doctor', 'Dokter', 'Arzt'], 'doctor dokter arzt dentist tandarts zahnarzt vet'],
  [30000300, 'scissors', ['Hairdresser', 'Kapper', 'Friseur'], 'hairdresser kapper friseur haircut barber'],
  [30099999, 'heart-pulse', ['Other care', 'Overige zorg', 'Sonstige Pflege'], 'health'],
  [40000100, 'house', ['Rent', 'Huur', 'Miete'], 'rent huur miete mortgage hypotheek'],
  [40000200, 'bolt', ['Electricity and gas', 'Gas en licht', 'Strom und Gas'], 'electricity strom energy energie licht heating'],
  [40000300, 'droplet', ['Water', 'Water', 'Wasser'], 'water wasser waterschap'],
  [40000400, 'wifi', ['Internet and phone', 'Internet en telefoon', 'Internet und Telefon'], 'internet phone telefoon telefon mobile'],
  [40000500, 'couch', ['Furniture', 'Meubels', 'Möbel'], 'furniture meubels möbel sofa table lamp chair plant curtains'],
  [40000600, 'screwdriver-wrench', ['Maintenance', 'Onderhoud', 'Reparaturen'], 'maintenance onderhoud reparatur paint repair tools garden'],
  [40000700, 'broom', ['Cleaning', 'Schoonmaak', 'Reinigung'], 'cleaning schoonmaak reinigung laundry detergent vacuum'],
  [40000800, 'shield', ['Insurance', 'Verzekering', 'Versicherung'], 'insurance verzekering versicherung'],
  [40099999, 'key', ['Other home', 'Overig wonen', 'Sonstiges Wohnen'], 'home household'],
  [50000100, 'ticket', ['Tickets', 'Kaartjes', 'Eintrittskarten'], 'tickets kaartjes museum concert festival theatre zoo entry'],
  [50000200, 'film', ['Films and series', 'Films en series', 'Filme und Serien'], 'film films series cinema streaming'],
  [50000300, 'dumbbell', ['Sports', 'Sport', 'Sport'], 'sport gym padel tennis ski football court climbing'],
  [50000400, 'gift', ['Presents', 'Cadeaus', 'Geschenke'], 'present presents gift birthday flowers cadeau geschenk'],
  [50000500, 'shirt', ['Clothes', 'Kleding', 'Kleidung'], 'clothes kleding kleidung shoes jacket'],
  [50000600, 'gamepad', ['Games', 'Spellen', 'Spiele'], 'games spellen spiele board game'],
  [50000700, 'paw', ['Pets', 'Huisdieren', 'Haustiere'], 'pets huisdier haustier dog cat food'],
  [50099999, 'bag-shopping', ['Other shopping', 'Overige aankopen', 'Sonstige Einkäufe'], 'shop'],
  [60000100, 'building-columns', ['Fees', 'Kosten', 'Gebühren'], 'fees gebühren bank tax fine'],
  [60000200, 'coins', ['Cash', 'Contant geld', 'Bargeld'], 'cash contant bargeld atm withdrawal'],
  [60000300, 'rotate-left', ['Refund', 'Terugbetaling', 'Erstattung'], 'refund terugbetaling erstattung deposit borg kaution back'],
  [60000800, 'money-bill-transfer', ['Money transfer', 'Overboeking', 'Überweisung'], 'overboeking überweisung transfer repay'],
  [60099999, 'wallet', ['Other money', 'Overig geld', 'Sonstiges Geld'], 'geld money'],
  [999999999, 'receipt', ['General', 'Algemeen', 'Allgemein'], ''],
];

const languageOf = (c: Context): Language => {
  const [code = ''] = (c.req.header('Accept-Language') ?? '').toLowerCase().split(/[-,;]/);
  return code === 'nl' || code === 'de' ? code : 'en';
};

const inLanguage = ([en, nl, de]: Texts, language: Language) => ({ en, nl, de })[language];

/**
 * Keywords of up to 3 letters must match exactly, longer ones as a prefix: "sushi" in "sushibar".
 */
function findCategory(description: string) {
  const typed = description.toLowerCase().match(/\p{L}+/gu) ?? [];
  const fits = (word: string) =>
    typed.some((one) => one === word || (word.length > 3 && one.startsWith(word)));
  return CATEGORIES.find(([, , , words]) => words.split(' ').some(fits))?.[0];
}

export const categoryRoutes = () =>
  new Hono()
    .get('/categories', (c) => {
      const language = languageOf(c);
      const data = CATEGORIES.map(([id, icon, texts]): CategoryContainer => {
        const sub_id = id % 100000;
        const main_id = id - sub_id;
        const main = MAIN[main_id] ?? texts;
        return {
          category: {
            id,
            icon,
            main_id,
            main_description: inLanguage(main, language),
            sub_id,
            sub_description: inLanguage(texts, language),
          },
        };
      });
      return c.json({ data });
    })
    .post('/categories/search', async (c) => {
      const body = z.object({ category_search: z.object({ query: z.string() }) });
      const { category_search } = await readBody(c, body);
      const id = findCategory(category_search.query);
      return c.json(id ? { category: { id } } : {});
    });
