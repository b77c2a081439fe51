import { chunk } from 'es-toolkit/array';
import type { TFunction } from 'i18next';
import { type ComponentType, Fragment, type ReactNode } from 'react';
import { ownSiteUrl, wpUrl } from '@/api/configuration';
import { NativeText } from '@/platform/views/NativeText';
import { i18n } from './i18n';
import type { Placeholder, TagName, TextKey, Values } from './keys';
import { useTranslation } from './useTranslation';

type MarkedTextProps<Key extends TextKey> = {
  textKey: Key;
  /** The component for each tag. It gets the tag's content as children, its attributes as props. */
  // biome-ignore lint/suspicious/noExplicitAny: a tag's attributes depend on the text
  tags: Record<TagName<Key>, ComponentType<any>>;
} & ([Placeholder<Key>] extends [never] ? { values?: undefined } : { values: Values<Key> });

const ELEMENT = /<(\w+)((?: \w+=(?:'[^']*'|"[^"]*"))*)(?:\/>|>([\s\S]*?)<\/\1>)/;
const ATTRIBUTE = /(\w+)=(?:'([^']*)'|"([^"]*)")/g;

/**
 * Renders a text with markup; use it inside a text component. Values are interpolated after the
 * markup is parsed, so that a name such as "a<b" shows as typed.
 */
export function MarkedText<Key extends TextKey>({ textKey, tags, values }: MarkedTextProps<Key>) {
  const { t } = useTranslation();

  const fillIn = (text: string) =>
    i18n.services.interpolator.interpolate(text, values ?? {}, i18n.language, {});

  const draw = (text: string): ReactNode => {
    const parts = chunk(text.split(ELEMENT), 4);
    if (parts.length === 1) return fillIn(text);
    return parts.map(([plain, name, attributes = '', content], index) => {
      const Tag = tags[name as TagName<Key>];
      return (
        // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text are never reordered
        <Fragment key={index}>
          {plain && <NativeText>{fillIn(plain)}</NativeText>}
          {Tag && <Tag {...readAttributes(attributes)}>{content && draw(content)}</Tag>}
        </Fragment>
      );
    });
  };

  return draw((t as TFunction)(textKey, { skipInterpolation: true }));
}

const readAttributes = (attributes: string) =>
  Object.fromEntries(
    Array.from(attributes.matchAll(ATTRIBUTE), ([, name, single, double]) => [
      name,
      toOwnSite(single ?? double ?? ''),
    ]),
  );

/** The texts link to the released sites, but this build may belong to others. */
const toOwnSite = (value: string) =>
  value.replace(/^https:\/\/(app\.)?zelvanto\.example/, (_, app) => (app ? ownSiteUrl : wpUrl));
