import { StyleSheet } from 'react-native';
import type { SettleSummaryContainer } from '@/api/records/listItems';
import type { List } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { useTranslation } from '@/localisation/useTranslation';
import { analytics } from '@/platform/services/analytics';
import { onceInFront } from '@/shell/routing/onceInFront';
import { InfoBoxType, type ScreenProps } from '@/shell/routing/screenParams';
import { useStoppable } from '@/shell/routing/useStoppable';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useFetchOnMount } from '@/state/useFetchOnMount';
import { useLock } from '@/state/useLock';
import { useMutation } from '@/state/useMutation';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Page, PageVariant } from '@/ui/Page';
import { InfoBox } from '../infoBoxes/InfoBox';
import { SettlementCardList } from '../parts/SettlementCardList';
import { getSettlementPreviewThunk, settleListThunk } from './settleThunks';

/** Who would pay whom if the list were settled now, and the button that settles it. */
export function SettlementPreviewScreen({ navigation, route }: ScreenProps<'SettlementPreview'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const { showFailure } = useNotificationToast();
  const showSuccess = useSuccessToast();
  // Never from the store: a settlement can't be undone, so its preview has to be current.
  const { data: preview, hasFailed, fetch } = useFetchOnMount(getSettlementPreviewThunk, listId);
  const [settleList, { loading: isSettling }] = useMutation(settleListThunk);

  const runStoppable = useStoppable({
    onStopped: () => showFailure(t('toasts.lists.not_settled')),
  });

  const settle = useLock(async () => {
    if (!preview) return;
    const settlement = await runStoppable((send) => settleList(preview, send)).catch((error) => {
      reportUnexpected(error);
      showFailure(t('toasts.error'));
    });
    if (!settlement) return;
    if (settlement === 'outdated') {
      // Somebody has changed the transactions, so the user has to see the new preview first.
      showFailure(t('toasts.lists.not_settled'));
      return fetch();
    }
    // Otherwise the settlement that opens says enough.
    const isNews = settlement.wasSettled || !navigation.isFocused();
    if (isNews) showSuccess(t('toasts.lists.settle_list'));
    logSettlement(preview.list, settlement);
    const settlementId = settlement.settle.id;
    onceInFront(navigation, () =>
      navigation.replace('SettlementOverview', { listId, settlementId }),
    );
  });

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      {preview ? (
        <>
          <SettlementCardList
            cards={preview.cards}
            ListHeaderComponent={<InfoBox type={InfoBoxType.SettlementPreview} />}
            ListHeaderComponentStyle={styles.header}
          />
          <BottomBar>
            <Button
              variant={ButtonVariant.Primary}
              disabled={!preview.canSettle}
              loading={isSettling}
              onPress={() => showAlert('dialog.settle_list', settle, undefined, true)}
            >
              {t('signed_in.balance.settle_list')}
            </Button>
          </BottomBar>
        </>
      ) : (
        <ListPlaceholder hasFailed={hasFailed} onFetchAgain={fetch} />
      )}
    </Page>
  );
}

const logSettlement = (list: List, { settle }: SettleSummaryContainer) =>
  analytics.logEvent('settle_create', {
    currency: list.currency,
    picture: Boolean(list.image.image?.original),
    list_name: list.name,
    list_id: list.id,
    settle_id: settle.id,
    settle_date: settle.unique_name_attributes.date,
    settle_number: settle.unique_name_attributes.daily_number,
  });

const styles = StyleSheet.create({ header: { paddingBottom: 16 } });
