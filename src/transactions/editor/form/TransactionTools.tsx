import { Keyboard, StyleSheet, View } from 'react-native';
import { SplitTemplateShareType } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { GroupsButton } from '@/members/parts/GroupsButton';
import { ShareCount } from '@/money/split/ShareCount';
import { ShareTypeButton } from '@/money/split/ShareTypeButton';
import { SplitToolButton } from '@/money/split/SplitToolButton';
import { useListTransaction, useScaffold } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import { shareCount, shareTypeOf, TransactionMode } from '../state/scaffold';
import { ResetKind } from '../state/shareSteps';

/** The number of participants, and the buttons that change the whole split. */
export function TransactionTools() {
  const { t } = useTranslation();
  const { listId, dispatchTransaction } = useListTransaction();
  const count = useScaffold(shareCount);
  const type = useScaffold(shareTypeOf);

  function changeMode(chosen: SplitTemplateShareType) {
    const isPercent = chosen === SplitTemplateShareType.Percent;
    const payload = isPercent ? TransactionMode.Percentage : TransactionMode.Shares;
    dispatchTransaction({ action: TRAction.Mode, payload });
  }

  function reset() {
    Keyboard.dismiss();
    const payload = count > 0 ? ResetKind.Clear : ResetKind.SplitEqually;
    dispatchTransaction({ action: TRAction.Reset, payload });
  }

  return (
    <View style={styles.column}>
      <ShareCount count={count} />
      <View style={styles.row}>
        <ShareTypeButton type={type} onChange={changeMode} />
        <View style={styles.groups}>
          <GroupsButton
            listId={listId}
            onPressGroup={({ split_template: payload }) =>
              dispatchTransaction({ action: TRAction.SplitTemplate, payload })
            }
          />
        </View>
        <SplitToolButton onPress={reset} style={styles.reset}>
          {t(count > 0 ? 'signed_in.expenses.clear' : 'signed_in.expenses.split_equal')}
        </SplitToolButton>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 6, marginTop: 8 },
  row: { flexDirection: 'row', gap: 12 },
  groups: { marginStart: 'auto' },
  // As wide as the amount fields below it, unless the screen is too narrow for that.
  reset: { flexGrow: 1, flexShrink: 0, maxWidth: 120 },
});
