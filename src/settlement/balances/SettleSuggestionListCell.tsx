/*
 * Renders one suggestion as a pressable row: an avatar, a sentence with the member's shortened
 * name, and a pay or request part. The suggestion's type alone sets the direction, and `isOwed`
 * carries it to the wording, the colour of the amount and `PayOrRequest`, so the three agree. A
 * press hands the whole suggestion back to the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { truncateNickname } from '@/api/truncateNickname';
import { MarkedText } from '@/localisation/MarkedText';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { useFormat } from '@/money/format/useFormat';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { PayOrRequest } from '../parts/PayOrRequest';
import { TransferRow } from '../parts/TransferRow';
import { type SettleSuggestion, SettleSuggestionType } from '../suggestions';

type CellProps = { suggestion: SettleSuggestion; onPress: (suggestion: SettleSuggestion) => void };

export function SettleSuggestionListCell({ suggestion, onPress }: CellProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { memberTotal, amount, settleSuggestionType } = suggestion;
  const { avatar, nickname } = memberTotal.member_total.member;
  const isOwed = settleSuggestionType === SettleSuggestionType.Request;
  // A part of the text key: a request with an amount reads
  // `signed_in.settle_suggestion.request_member_amount`, and one with an amount of 0 reads
  // `request_member`, which gets no amount to fill in.
  const action = isOwed ? 'request' : 'pay';
  const memberName = truncateNickname(nickname);

  return (
    <TransferRow onPress={() => onPress(suggestion)}>
      <Avatar size={32} avatar={avatar} />
      <Text style={styles.sentence}>
        {amount.fractional === 0 ? (
          t(`signed_in.settle_suggestion.${action}_member`, { memberName })
        ) : (
          <MarkedText
            textKey={`signed_in.settle_suggestion.${action}_member_amount`}
            values={{ memberName, amount: formatAmount(amount) }}
            tags={{ coloredAmount: isOwed ? ToRequest : ToPay }}
          />
        )}
      </Text>
      <PayOrRequest isOwed={isOwed} />
    </TransferRow>
  );
}

function ColoredAmount({ sign, children }: { sign: 'positive' | 'negative'; children: ReactNode }) {
  const { amount } = useTheme().colors.label;
  return (
    <Text weight="bold" color={amount[sign]}>
      {children}
    </Text>
  );
}

/**
 * The sign is bound here because the `coloredAmount` tag gives its component only children.
 * Outside the cell, the components also keep their identity between renders.
 */
const ToRequest = (props: { children: ReactNode }) => <ColoredAmount sign="positive" {...props} />;
const ToPay = (props: { children: ReactNode }) => <ColoredAmount sign="negative" {...props} />;

const styles = StyleSheet.create({ sentence: { flex: 1 } });
