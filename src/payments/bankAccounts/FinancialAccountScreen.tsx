import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ios } from '@/api/configuration';
import { FinancialAccountState } from '@/api/entities/enumerations';
import type { FinancialAccountContainer } from '@/api/records/payables';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { useTranslation } from '@/localisation/useTranslation';
import { createHeaderLeftIcon } from '@/shell/headers/headerButtons';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppSelector } from '@/state/hooks';
import { selectFinancialAccountById } from '@/state/slices/financialAccounts';
import type { AppThunk } from '@/state/types';
import { useFetchOnMount } from '@/state/useFetchOnMount';
import { useMutation } from '@/state/useMutation';
import { useAlert } from '@/ui/dialogs/useAlert';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { Page, PageVariant } from '@/ui/Page';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { useTheme } from '@/ui/theme/useTheme';
import {
  getFinancialAccountsThunk,
  patchFinancialAccountByIdThunk,
  revokeFinancialAccountByIdThunk,
} from '../financialAccounts';
import { BANK_ACCOUNT_CARD, BankAccountDetails } from './BankAccountDetails';

const { Active, InActive } = FinancialAccountState;

export function FinancialAccountScreen({ navigation, route }: ScreenProps<'FinancialAccount'>) {
  const { id } = route.params;
  const { t } = useTranslation();
  const { list, border, label } = useTheme().colors;
  const { showAlert } = useAlert();
  const showError = useFailureToast();
  const account = useAppSelector((state) =>
    selectFinancialAccountById(state, id),
  )?.financial_account;
  // The switch moves before the server answers.
  const [choice, setChoice] = useState<boolean>();
  const [patch, { loading: isPatching }] = useMutation(patchFinancialAccountByIdThunk);
  const [revoke, { loading: isRevoking }] = useMutation(revokeFinancialAccountByIdThunk);
  const isBusy = isPatching || isRevoking;

  useLayoutEffect(() => {
    navigation.setOptions({
      gestureEnabled: ios && !isBusy,
      headerLeft: createHeaderLeftIcon('arrowLeft', {
        disabled: isBusy,
        onPress: () => navigation.goBack(),
      }),
    });
  }, [isBusy, navigation]);

  function prefer(isOn: boolean) {
    setChoice(isOn);
    patch(id, isOn ? Active : InActive).catch((error) => {
      setChoice(!isOn);
      showError(error);
    });
  }

  // Android's and the browser's back button may have closed the screen meanwhile.
  const revokeAndClose = () =>
    revoke(id).then(() => navigation.isFocused() && navigation.goBack(), showError);

  return (
    <Page variant={PageVariant.Primary} useScrollView contentContainerStyle={styles.page}>
      {account ? (
        <View style={[BANK_ACCOUNT_CARD, { backgroundColor: list.item.normal.background }]}>
          <BankAccountDetails account={account} />
          <PressableOpacity
            aria-label={t('signed_in.financial_account.delete_bank_account')}
            aria-busy={isBusy}
            disabled={isBusy}
            hitSlop={HIT_SLOP}
            onPress={() =>
              showAlert('dialog.revoke_financial_account', revokeAndClose, undefined, true)
            }
            style={[styles.bin, { borderColor: border.secondary }]}
          >
            <Icon name="trash" size={22} color={label.error.foreground} />
          </PressableOpacity>
        </View>
      ) : (
        <MissingAccount id={id} />
      )}
      {account && !account.business_account && (
        <InsetGroupedListSection
          excerpt={t(
            'signed_in.financial_account.payments_will_be_transferred_to_this_bank_account',
          )}
        >
          <InsetGroupedListSectionItem
            type={InsetGroupedSectionItemType.Switch}
            label={t('signed_in.financial_account.make_this_bank_account_preferred')}
            value={choice ?? account.state === Active}
            disabled={isBusy}
            onValueChange={prefer}
          />
        </InsetGroupedListSection>
      )}
    </Page>
  );
}

/** Fetches an account that the store lacks, and closes the screen if it has been deleted. */
function MissingAccount({ id }: { id: string }) {
  const navigation = useNavigation();
  const { hasFailed, error, fetch } = useFetchOnMount(findAccountThunk, id);
  const isDeleted = hasFailed && !error;
  useFocusEffect(
    useCallback(() => {
      if (isDeleted) navigation.goBack();
    }, [isDeleted, navigation]),
  );
  return <ListPlaceholder hasFailed={Boolean(error)} onFetchAgain={fetch} />;
}

const findAccountThunk =
  (id: string): AppThunk<Promise<FinancialAccountContainer | undefined>> =>
  async (dispatch) =>
    (await dispatch(getFinancialAccountsThunk())).find(
      ({ financial_account }) => financial_account.id === id,
    );

const styles = StyleSheet.create({
  page: { gap: 16, padding: 16 },
  bin: { alignSelf: 'stretch', justifyContent: 'center', paddingStart: 16, borderStartWidth: 1 },
});
