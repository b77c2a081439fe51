import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { Page, PageVariant } from '@/ui/Page';
import { WebPage } from '@/ui/WebPage';

export function GenericGeneralInfoContentScreen({
  route,
}: ScreenProps<'GenericGeneralInfoContent'>) {
  const { titleKey, contentUrlKey } = route.params;
  const { t } = useTranslation();
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <WebPage uri={inAppUrl(contentUrlKey)} title={t(titleKey)} />
    </Page>
  );
}

/** Tells the web site that its page is shown inside the app. */
function inAppUrl(address: string) {
  const url = new URL(address);
  url.searchParams.set('app', 'true');
  return url.href;
}
