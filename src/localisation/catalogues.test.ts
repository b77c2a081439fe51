import { catalogue as english } from './catalogues/en';
import type { Catalogue, TextKey } from './keys';
import { IETF_LANGUAGE_TAGS, type LanguageTag, RESOURCES } from './registry';

const HAN = /\p{Script=Han}/u;
const CYRILLIC = /\p{Script=Cyrillic}/u;

/** The letters of the languages that aren't written in Latin ones. */
const SCRIPTS: Partial<Record<LanguageTag, RegExp>> = {
  ar: /\p{Script=Arabic}/u,
  el: /\p{Script=Greek}/u,
  hi: /\p{Script=Devanagari}/u,
  ja: /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u,
  ko: /\p{Script=Hangul}/u,
  ru: CYRILLIC,
  th: /\p{Script=Thai}/u,
  uk: CYRILLIC,
  zh: HAN,
  'zh-Hant': HAN,
};

const all = (text: string, pattern: RegExp) => (text.match(pattern) ?? []).sort().join(' ');

const placeholders = (text: string) => all(text.replace(/[- ]/g, ''), /\{+[^{}]*\}+|[{}]/g);

/** The tags with their attributes' names. A language may stress other words than English does. */
const tags = (text: string) =>
  all(text.replace(/<b>[^<]+<\/b>/g, '').replace(/=('[^']*'|"[^"]*")/g, ''), /<[^<>]*>|</g);

const pictures = (text: string) => all(text, /id=('\w+'|"\w+")/g).replaceAll('"', "'");

/** The hosts that a text links to. Their pages can differ between languages. */
const hosts = (text: string) => all(text, /https:\/\/[\w.-]+|^\{\{url\}\}\/(?=\S+$)/g);

/** Words, not names or addresses: three or more in lower case. */
const isSentence = (text: string) => (text.match(/(^| )[a-z]+(?= |[.,!?]|$)/g) ?? []).length >= 3;

// No screen shows these. Some languages keep the English keywords; Turkish has the date in "on".
const UNCHECKED = ['web.meta.keywords', 'signed_in.settlements.on'];
const KEYS = Object.keys(english).filter((key) => !UNCHECKED.includes(key)) as TextKey[];

type Check = (text: string, source: string, language: LanguageTag) => boolean;

const CHECKS: Record<string, Check> = {
  'is empty': (text) => text.trim() === '',
  'has other placeholders': (text, source) => placeholders(text) !== placeholders(source),
  'has other tags': (text, source) => tags(text) !== tags(source),
  'has other pictures': (text, source) => pictures(text) !== pictures(source),
  'links elsewhere': (text, source) => hosts(text) !== hosts(source),
  'is still English': (text, source, language) =>
    language !== 'en' && isSentence(source) && text === source,
  'is in another script': (text, source, language) =>
    isSentence(source) && SCRIPTS[language]?.test(text) === false,
};

function faultsOf(catalogue: Catalogue, language: LanguageTag) {
  return KEYS.flatMap((key) => {
    const sources = [english[key]].flat();
    const texts = [catalogue[key]].flat();
    if (texts.length !== sources.length) return `${key} has ${texts.length} pieces`;
    return Object.entries(CHECKS)
      .filter(([, fails]) => texts.some((text, at) => fails(text, sources[at] ?? '', language)))
      .map(([fault]) => `${key} ${fault}`);
  });
}

test.each(IETF_LANGUAGE_TAGS)(
  'the catalogue "%s" has nothing that breaks a screen',
  async (tag) => {
    const loaded = await RESOURCES[tag].load?.();
    expect(faultsOf(loaded?.catalogue ?? english, tag)).toEqual([]);
  },
);
