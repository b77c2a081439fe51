import { StyleSheet, View } from 'react-native';
import { SplitTemplateShareType } from '@/api/entities/enumerations';
import { GroupsButton } from '@/members/parts/GroupsButton';
import { ShareCount } from '@/money/split/ShareCount';
import { ShareTypeButton } from '@/money/split/ShareTypeButton';
import { SplitEquallyButton } from '@/money/split/SplitEquallyButton';
import { useListTransaction, useScaffold } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import { shareCount, shareTypeOf, TransactionMode } from '../state/scaffold';
import { ResetKind } from '../state/shareSteps';

/** The number of participants, and the buttons that change the whole split. */
export function TransactionTools() {
  const { listId, dispatchTransaction } = useListTransaction();
  const count = useScaffold(shareCount);
  const type = useScaffold(shareTypeOf);

  function changeMode(chosen: SplitTemplateShareType) {
    const isPercent = chosen === SplitTemplateShareType.Percent;
    const payload = isPercent ? TransactionMode.Percentage : TransactionMode.Shares;
    dispatchTransaction({ action: TRAction.Mode, payload });
  }

  const reset = (payload: ResetKind) => dispatchTransaction({ action: TRAction.Reset, payload });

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
        <SplitEquallyButton
          hasShares={count > 0}
          onSplitEqually={() => reset(ResetKind.SplitEqually)}
          onClear={() => reset(ResetKind.Clear)}
          style={styles.reset}
        />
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
