/*
 * Renders the middle of a payable's screen: a sentence about who owes or paid whom, the amount, a
 * transfer's picture, the list and the description. The sentence follows the effective payment,
 * which may be ahead of the stored payable, while the other details come from the payable itself.
 * The picture and the list are small components that render nothing when they have nothing to
 * show.
 */
import { PixelRatio, StyleSheet, View } from 'react-native';
import { DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import type { ListPayment } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { TransactionCategory } from '@/transactions/parts/TransactionCategory';
import { OImage } from '@/ui/pictures/OImage';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import {
  getPayableDescriptionTextKey,
  getPayableInfo,
  type PayableInfo,
  type TwoPartyPayable,
} from '../model';
import type { EffectivePayment } from '../useEffectivePayment';
import { ListPicture } from './ListPicture';
import { usePayableParties } from './usePayableParties';

/**
 * The payer is tried first, so a user who is on both sides is addressed as the payer.
 */
const PARTIES = ['payer', 'beneficiary'] as const;
/**
 * Counted in UTF-16 units, of which most emoji take two or more. If the 30th unit is the first
 * half of a pair, `cut` drops it and 29 remain.
 */
const MAX_NAME_LENGTH = 30;

/** Cuts between code points, so that no emoji is left in half. */
const cut = (name: string) => name.slice(0, MAX_NAME_LENGTH).replace(/[\ud800-\udbff]$/, '');

type PayableDescriptionProps = { payableItem: TwoPartyPayable; effectivePayment: EffectivePayment };

/** Who owes or paid whom how much, and for what. */
export function PayableDescription({ payableItem, effectivePayment }: PayableDescriptionProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { row } = useTheme().colors.container;
  const userId = useAppSelector(({ user }) => user.id);
  const parties = usePayableParties(payableItem);
  // Needs no payment evidence, because only the amount, the description and the list details are
  // used, and none of these depends on the status.
  const info = getPayableInfo(payableItem);

  // Somebody who is neither party, for instance after opening a link, gets the wording for
  // onlookers.
  const role = PARTIES.find((party) => parties[party].userId === userId) ?? 'other';
  const evidence = { payment: effectivePayment };
  // With the payment passed along, an unpaid transfer whose payment is under way already reads as
  // owed, not as unpaid.
  const sentence = getPayableDescriptionTextKey(payableItem, role, evidence);
  const amount = formatAmount(info.sourceAmount);
  const transfer = 'list_payment' in payableItem ? payableItem.list_payment : undefined;
  // A request that doesn't point to a list transfer is taken to be for a commitment, and its
  // description is then left out.
  const isForCommitment =
    'payment_request' in payableItem && !payableItem.payment_request.payable.list_payment;
  const hasDescription = Boolean(info.description) && !isForCommitment;

  // A payer without a name is called anonymous, while the beneficiary's name has no such
  // substitute. The icon of the category is for transfers only, with a default category if none is
  // set, and it grows with the system's font size.
  return (
    <View style={styles.section}>
      <View>
        <Text centered numberOfLines={2} role="heading" aria-level={2}>
          {t(sentence, {
            payer: cut(parties.payer.name) || t('signed_in.payment_request.anonymous'),
            beneficiary: cut(parties.beneficiary.name),
          })}
        </Text>
        <Text size={46} centered numberOfLines={1} adjustsFontSizeToFit>
          {amount}
        </Text>
      </View>
      {transfer && <PayableImage transfer={transfer} />}
      <ListInfo {...info} />
      {hasDescription && (
        <View style={[styles.box, { backgroundColor: row.background }]}>
          {transfer && (
            <TransactionCategory
              id={transfer.category?.id ?? DEFAULT_MONEY_TRANSFER_CATEGORY_ID}
              size={16 * PixelRatio.getFontScale()}
            />
          )}
          <Text numberOfLines={2} centered style={styles.shrinking}>
            {info.description}
          </Text>
        </View>
      )}
    </View>
  );
}

function PayableImage({ transfer: { image: picture, name } }: { transfer: ListPayment }) {
  const { t } = useTranslation();
  const { border } = useTheme().colors;
  // A transfer without a picture gets no row at all, so no border or padding is left behind.
  if (!picture.image?.small) return null;
  return (
    <View style={[styles.pictureRow, { borderColor: border.secondary }]}>
      <OImage
        source={{ uri: picture.image.small }}
        largeImage={{ uri: picture.image.large }}
        aria-label={name || t('signed_in.payment.list_payment')}
        squared
        showFullImageOnPress
        style={styles.picture}
      />
    </View>
  );
}

/** Only for a list that the store has: somebody who opened a link may not be on it. */
function ListInfo({ listId = '', listName, settleNameAttributes, isSettled }: PayableInfo) {
  const { t } = useTranslation();
  const { formatDate } = useFormat();
  const isStored = useAppSelector((state) => selectList(state, listId) !== undefined);
  // Comes after the hooks, which have to run on every render. Direct payments end here too, as
  // they carry no list name.
  if (!isStored || !listName) return null;

  // The defaults only keep the title buildable. Without settlement attributes the line that shows
  // it isn't rendered.
  const { date = '', daily_number = 1 } = settleNameAttributes ?? {};
  // The day's first settlement shows just the date, while the second adds " (2)" after it.
  const title = `${t('signed_in.settlements.full_settlement')} ${formatDate(date)}`;
  return (
    <View style={styles.list}>
      <View style={styles.listRow}>
        <ListPicture listId={listId} size={24} radius={4} grayscale={isSettled} />
        <Text numberOfLines={1} style={styles.shrinking}>
          {listName}
        </Text>
      </View>
      {settleNameAttributes && (
        <Text size={14} color="secondary" centered>
          {daily_number > 1 ? `${title} (${daily_number})` : title}
        </Text>
      )}
    </View>
  );
}

/**
 * `shrinking` lets a long text give way to the picture or icon beside it, since React Native
 * doesn't shrink items in a row by default.
 */
const styles = StyleSheet.create({
  section: { gap: 16, marginTop: 24 },
  shrinking: { flexShrink: 1 },
  pictureRow: { alignItems: 'center', borderTopWidth: 1, paddingTop: 16 },
  picture: { width: 50, height: 50, marginVertical: 0 },
  list: { alignItems: 'center', gap: 4 },
  listRow: { maxWidth: '80%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  box: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 10,
  },
});
