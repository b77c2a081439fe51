import { parseISO } from 'date-fns/parseISO';
import type { RootState } from '@/state/types';
import type { ButtonSize, ButtonVariant } from '@/ui/Button';

const CURRENT_SUPPORTED_VERSION = 2;
/** Such as "2024-05-03 09:00:00". */
const DATE_FORMAT = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/;

export const AdvertisementPosition = { Lists: 'lists' } as const;
export type AdvertisementPosition =
  (typeof AdvertisementPosition)[keyof typeof AdvertisementPosition];

export type AdvertisementBlock =
  | { type: 'frame'; props: BlockProps; children: AdvertisementBlock[] }
  | { type: 'text'; props: BlockProps; children: string | AdvertisementBlock[] }
  | { type: 'image'; props: { className: string; src: ImageSources } }
  | {
      type: 'button';
      props: { variant: ButtonVariant; size?: ButtonSize };
      /** The label. */
      children: string;
    };

/** What is not a class is a property of the view or text itself, such as `numberOfLines`. */
type BlockProps = { className: string; [property: string]: unknown };

/** Addresses of one picture in growing resolutions: 1x, 2x, 3x. */
export type ImageSources = string[] | { light?: string[]; dark?: string[] };

export type LanguageEntry = {
  /** What a press opens. */
  uri: string;
  /** By the text that they replace. */
  translations: Record<string, string>;
  information?: { title: string; uri: string; cta?: { label: string; uri?: string } };
};

/**
 * An advertisement as it comes from outside, unchecked. A definition that lacks something fails to
 * draw, which `Advertisement` is prepared for; the selectors here cope with anything.
 */
export type AdvertisementDefinition = {
  id: string;
  version: number;
  position: AdvertisementPosition;
  /** Times of the device's own zone, both included. */
  period: { start: string; end: string };
  /** By lower-case language code. */
  metadata: Record<string, LanguageEntry>;
  children: AdvertisementBlock[];
};

/** Only the first one that fits counts, even when its period is over. */
const findDefinition = (state: RootState, field: 'id' | 'position', value: string) =>
  (state.advertisement.definitions as (AdvertisementDefinition | null)[]).find(
    (definition) =>
      definition?.version === CURRENT_SUPPORTED_VERSION && definition[field] === value,
  ) ?? undefined;

export const getAdvertisementDefinitionByIdSelector = (state: RootState, id: string) =>
  findDefinition(state, 'id', id);

export const getAdvertisementDefinitionByPositionSelector = (
  state: RootState,
  position: AdvertisementPosition,
) => findDefinition(state, 'position', position);

/** Whether the position has something to show at this moment. */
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
  return now >= timeOf(definition?.period?.start) && now <= timeOf(definition?.period?.end);
}

/** What is no time gives NaN, which is neither before nor after now. */
const timeOf = (text: unknown) =>
  DATE_FORMAT.test(String(text)) ? parseISO(String(text)).getTime() : Number.NaN;
