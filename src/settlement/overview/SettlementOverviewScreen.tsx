/*
 * Shows a settlement from the user's side: a summary on top, then the user's own payments, then
 * those between other members on request. useSettlementStore supplies the settlement and keeps it
 * current, so every refetch that changes the record runs through here again. The commitments are
 * formatted and split on each render, and the summary and the rows work from that same result.
 * Until a settlement is stored, a placeholder takes the place of the whole page.
 */
import { partition } from 'es-toolkit/array';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ListSettlement } from '@/api/records/balances';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { useTranslation } from '@/localisation/useTranslation';
import { AmountFormatSign } from '@/money/format/amounts';
import { formatTextColorV3 } from '@/money/format/colors';
import { useFormat } from '@/money/format/useFormat';
import { DashedProgress } from '@/payables/parts/DashedProgress';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { Page, PageVariant } from '@/ui/Page';
import { InsetGroupedListSection, InsetGroupedListSectionTitle } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import {
  analyseSettlement,
  compareFormattedCommitmentOnFractional,
  type FormattedCommitment,
  formatSettlement,
  getSettlementTranslationKey,
} from '../commitments';
import { CommitmentRow } from './CommitmentRow';
import { useOpenReport } from './useOpenReport';
import { useSettlementStore } from './useSettlementStore';
import { useSettlementTitle } from './useSettlementTitle';

type OverviewProps = ScreenProps<'SettlementOverview' | 'SettlementOverviewModal'>;

/** One settlement as it concerns the user: what is still open, and with whom. */
export function SettlementOverviewScreen({ route }: Pick<OverviewProps, 'route'>) {
  // All hooks of the screen stand above the early return, because React needs the same hooks on
  // each render. Summary and Links have their own and are mounted only once there is a settlement.
  const { t } = useTranslation();
  const userId = useAppSelector((state) => state.user.id);
  const { settlement, hasFailed, fetchSettlement } = useSettlementStore(route.params.settlementId);
  // Kept in the screen alone: the other members start hidden each time it is mounted.
  const [showOthers, setShowOthers] = useState(false);
  useSettlementTitle(settlement);

  // The only place that looks at hasFailed. Once a settlement is stored, a failed refetch leaves
  // the page as it is.
  if (!settlement) {
    return (
      <Page variant={PageVariant.Primary}>
        <ListPlaceholder hasFailed={hasFailed} onFetchAgain={fetchSettlement} />
      </Page>
    );
  }

  // Sorting comes before the split, and partition keeps the order, so both groups end up sorted.
  // With five commitments of which two are current, own gets two and others three.
  const [own, others] = partition(
    formatSettlement(settlement, userId).sort(compareFormattedCommitmentOnFractional),
    ({ isCurrent }) => isCurrent,
  );
  // Shared by both groups. The id as key lets a row keep its state when a refetch changes the
  // order.
  const rowOf = (commitment: FormattedCommitment) => (
    <CommitmentRow key={commitment.id} commitment={commitment} settlement={settlement} />
  );

  // The toggle stands below the rows it opens and appears only if there are other commitments. A
  // settlement without any for the user skips the first group, yet still has its summary and
  // links.
  return (
    <Page variant={PageVariant.Primary} useScrollView contentContainerStyle={styles.page}>
      <Summary settlement={settlement} own={own} />
      {own.length > 0 && <View style={styles.rows}>{own.map(rowOf)}</View>}
      {showOthers && (
        <View style={styles.rows}>
          <InsetGroupedListSectionTitle style={styles.heading}>
            {t('signed_in.settlements.other_members')}
          </InsetGroupedListSectionTitle>
          {others.map(rowOf)}
        </View>
      )}
      {others.length > 0 && (
        <PressableRow
          aria-expanded={showOthers}
          onPress={() => setShowOthers(!showOthers)}
          style={styles.toggle}
        >
          <Text color="link" centered>
            {t(`signed_in.settlements.${showOthers ? 'hide_members' : 'show_members'}`)}
          </Text>
        </PressableRow>
      )}
      <Links settlement={settlement} />
    </Page>
  );
}

/**
 * Combines two views of the same settlement: own, already formatted, feeds the ring, while the
 * analysis supplies the sentence and the open amount.
 */
function Summary({ settlement, own }: { settlement: ListSettlement; own: FormattedCommitment[] }) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { container, label } = useTheme().colors;
  const { id: userId, avatar } = useAppSelector((state) => state.user);
  const analysis = analyseSettlement(settlement, userId);
  // The analysis gives a bare signed number, so the currency is added from the settlement to make
  // an amount that can be formatted.
  const open = { fractional: analysis.openAmount, currency: settlement.settle.currency };

  // The ring has a segment per own commitment and fills the paid ones: three with two paid give
  // count 3 and filled 2. Who did not take part gets the emoji instead. The open amount loses its
  // sign in the text but keeps it for the colour, so -1250 reads as 1250 in the colour of a
  // negative amount. At zero the line is left out and the sentence stands alone.
  return (
    <View style={[styles.summary, { backgroundColor: container.secondary.background }]}>
      {analysis.didParticipate ? (
        <DashedProgress
          size={88}
          count={own.length}
          filled={own.filter(({ isPaid }) => isPaid).length}
          profileImageProps={{
            userId,
            initials: avatar.initials,
            image: { uri: avatar.image?.small },
          }}
        />
      ) : (
        <Text size={80} aria-hidden>
          🤔
        </Text>
      )}
      <View style={styles.outcome}>
        <Text centered>{t(getSettlementTranslationKey(analysis))}</Text>
        {open.fractional !== 0 && (
          <Text
            weight="bold"
            size={28}
            color={formatTextColorV3(label.amount, open.fractional)}
            centered
            numberOfLines={1}
            adjustsFontSizeToFit
          >
            {formatAmount(open, { sign: AmountFormatSign.HIDE })}
          </Text>
        )}
      </View>
    </View>
  );
}

function Links({ settlement }: { settlement: ListSettlement }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const openReport = useOpenReport(settlement);
  // Both target screens need the list's id as well as the settlement's, and this screen's route is
  // only relied on for the latter. The settlement itself supplies the two.
  const params = { listId: settlement.settle.list_id, settlementId: settlement.settle.id };
  return (
    <InsetGroupedListSection>
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        label={t('signed_in.settlements.full_settlement')}
        onPress={() => navigation.navigate('FullSettlement', params)}
      />
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        label={t('signed_in.settlements.transactions')}
        onPress={() => navigation.navigate('SettlementTransactions', params)}
      />
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        label={t('signed_in.settlements.pdf')}
        onPress={openReport}
      />
    </InsetGroupedListSection>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, paddingTop: 16, paddingHorizontal: 16 },
  summary: { alignItems: 'center', gap: 12, padding: 20, borderRadius: 12 },
  outcome: { alignSelf: 'stretch' },
  rows: { gap: 10 },
  heading: { marginTop: 8 },
  toggle: { justifyContent: 'center', minHeight: 48, borderRadius: 12 },
});
