import { weakMapMemoize } from '@reduxjs/toolkit';
import { parseISO } from 'date-fns/parseISO';
import {
  allOf,
  both,
  dictionaryOf,
  either,
  enumeration,
  label,
  number,
  orAbsent,
  record,
  recordOrEmpty,
  type Shape,
  type TypeOf,
  text,
  UNREADABLE,
  Unreadable,
  when,
} from '@/api/shape';
import type { RootState } from '@/state/types';
import { ButtonSize, ButtonVariant } from '@/ui/Button';

const CURRENT_SUPPORTED_VERSION = 2;
/** Such as "2024-05-03 09:00:00". */
const DATE_FORMAT = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/;

export const AdvertisementPosition = { Lists: 'lists' } as const;
export type AdvertisementPosition =
  (typeof AdvertisementPosition)[keyof typeof AdvertisementPosition];

const exactly = <const Value>(...values: Value[]) =>
  when<Value>((value) => values.includes(value as Value));

export type AdvertisementBlock =
  | { type: 'frame'; props: BlockProps; children: AdvertisementBlocks }
  | { type: 'text'; props: BlockProps; children: string | AdvertisementBlocks }
  | TypeOf<typeof imageShape>
  | TypeOf<typeof buttonShape>;

/** Null stands for a block of an unknown type. */
type AdvertisementBlocks = (AdvertisementBlock | null)[];

type BlockProps = TypeOf<typeof blockPropsShape>;
const blockPropsShape = record({
  className: label,
  accessibilityLabel: orAbsent(text),
  testID: orAbsent(text),
  numberOfLines: orAbsent(when<number>((value) => Number.isInteger(value) && Number(value) >= 0)),
  ellipsizeMode: orAbsent(exactly('head', 'middle', 'tail', 'clip')),
});

/** The URLs of one image in increasing resolutions: 1x, 2x, 3x. */
export type ImageSources = TypeOf<typeof imageSourcesShape>;
const imageSourcesShape = either(
  allOf(text),
  record({ light: orAbsent(allOf(text)), dark: orAbsent(allOf(text)) }),
);

const imageShape = record({
  type: exactly('image'),
  props: record({ className: label, src: imageSourcesShape }),
});

const buttonShape = record({
  type: exactly('button'),
  props: record({
    variant: exactly(...Object.values(ButtonVariant)),
    size: orAbsent(exactly(...Object.values(ButtonSize))),
  }),
  /** The label. */
  children: text,
});

// A function, because blocks contain blocks.
const blocksShape: Shape<AdvertisementBlocks> = (value) => allOf(blockShape)(value);

const unknownBlockShape: Shape<null> = (block) =>
  ['frame', 'text', 'image', 'button'].includes(Object(block).type) ? UNREADABLE : null;

const blockShape: Shape<AdvertisementBlock | null> = either(
  record({ type: exactly('frame'), props: blockPropsShape, children: blocksShape }),
  record({ type: exactly('text'), props: blockPropsShape, children: either(text, blocksShape) }),
  imageShape,
  buttonShape,
  unknownBlockShape,
);

export type LanguageEntry = TypeOf<typeof languageEntryShape>;
const languageEntryShape = record({
  /** The URL that a press opens. */
  uri: label,
  /** Keyed by the text that they replace. */
  translations: dictionaryOf(text),
  information: orAbsent(
    record({
      title: label,
      uri: text,
      cta: orAbsent(record({ label: text, uri: orAbsent(text) })),
    }),
  ),
});

/** An advertisement from the remote config. */
export type AdvertisementDefinition = TypeOf<typeof definitionShape>;
const definitionShape = record({
  id: either(text, number),
  version: exactly(CURRENT_SUPPORTED_VERSION),
  position: enumeration<AdvertisementPosition>(),
  /** In the device's time zone; both ends are inclusive. */
  period: recordOrEmpty({ start: label, end: label }),
  /** Keyed by lower-case language code. */
  metadata: both(record({}), dictionaryOf(languageEntryShape)),
  children: blocksShape,
});

const readDefinitions = weakMapMemoize((stored: unknown[]) =>
  stored
    .map(definitionShape)
    .filter((read): read is AdvertisementDefinition => !(read instanceof Unreadable)),
);

/** Returns the first match, even if its period is over. */
const findDefinition = (state: RootState, field: 'id' | 'position', value: string | number) =>
  readDefinitions(state.advertisement.definitions).find(
    (definition) => definition[field] === value,
  );

export const getAdvertisementDefinitionByIdSelector = (state: RootState, id: string | number) =>
  findDefinition(state, 'id', id);

export const getAdvertisementDefinitionByPositionSelector = (
  state: RootState,
  position: AdvertisementPosition,
) => findDefinition(state, 'position', position);

/** Whether the position has an advertisement to show now. */
export function hasAdvertisementForPositionSelector(
  state: RootState,
  position: AdvertisementPosition,
) {
  return (
    !shouldHideAdvertisementPosition(state.advertisement.hides, position) &&
    hasValidAdvertisementPeriod(getAdvertisementDefinitionByPositionSelector(state, position))
  );
}

function shouldHideAdvertisementPosition(
  hides: RootState['advertisement']['hides'],
  position: AdvertisementPosition,
) {
  const hiddenUntil = hides[position];
  return Number.isSafeInteger(hiddenUntil) && Number(hiddenUntil) >= Date.now();
}

function hasValidAdvertisementPeriod(definition?: AdvertisementDefinition) {
  const now = Date.now();
  return now >= timeOf(definition?.period.start) && now <= timeOf(definition?.period.end);
}

/** An invalid time gives NaN, so every comparison with it is false. */
const timeOf = (time = '') => (DATE_FORMAT.test(time) ? parseISO(time).getTime() : Number.NaN);
