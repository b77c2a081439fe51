/*
 * Shows a notice whose press opens the 'InfoBox' screen with the same `type`. Card and screen both
 * turn the type into text keys through `infoBoxKey`, so a new type needs its texts for both.
 */
import { useTranslation } from '@/localisation/useTranslation';
import type { InfoBoxType } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { NoticeBox } from '@/ui/NoticeBox';
import { infoBoxKey } from './infoBoxKey';

/** A card with a question, which opens the explanation of this type. */
export function InfoBox({ type }: { type: InfoBoxType }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  return (
    <NoticeBox
      kind="info"
      title={t(`signed_in.infobox.${infoBoxKey(type)}.title`)}
      underline={t('signed_in.infobox.learn_more')}
      onPress={() => navigation.navigate('InfoBox', { type })}
    />
  );
}
