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

/**
 * Everything except `className` is passed as props to the view or text, such as `numberOfLines`.
 */
type BlockProps = { className: string; [property: string]: unknown };

/** The URLs of one image in increasing resolutions: 1x, 2x, 3x. */
export type ImageSources = string[] | { light?: string[]; dark?: string[] };

export type LanguageEntry = {
  /** The URL that a press opens. */
  uri: string;
  /** Keyed by the text that they replace. */
  translations: Record<string, string>;
  information?: { title: string; uri: string; cta?: { label: string; uri?: string } };
};

/**
 * An advertisement from the remote config, not validated. An incomplete one throws while rendering,
 * which the error boundary in `Advertisement` catches. The selectors accept any shape.
 */
export type AdvertisementDefinition = {
  id: string;
  version: number;
  position: AdvertisementPosition;
  /** In the device's time zone; both ends are inclusive. */
  period: { start: string; end: string };
  /** Keyed by lower-case language code. */
  metadata: Record<string, LanguageEntry>;
  children: AdvertisementBlock[];
};

/** Returns the first match, even if its period is over. */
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
  return now >= timeOf(definition?.period?.start) && now <= timeOf(definition?.period?.end);
}

/** An invalid time gives NaN, so every comparison with it is false. */
const timeOf = (text: unknown) =>
  DATE_FORMAT.test(String(text)) ? parseISO(String(text)).getTime() : Number.NaN;
