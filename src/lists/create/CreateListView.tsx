import { useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { ensureListMembersThunk } from '@/members/thunks';
import { CurrencyPicker } from '@/money/currencies/CurrencyPicker';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { useCancelButton } from '@/shell/headers/useCancelButton';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { ToggleContent } from '@/ui/rows/ToggleContent';
import { NewListFields, type NewListValues } from './NewListFields';
import { showSummary } from './showSummary';
import { useNewList } from './useNewList';

type CreateListViewProps = Pick<CreateListProps<'Start'>, 'navigation'> & { listCurrency: string };

/** The form of a new list. Only the server validates the name. */
export function CreateListView({ navigation, listCurrency }: CreateListViewProps) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { createList, addPicture } = useNewList();
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm<NewListValues>({ defaultValues: { listName: '', image: null } }),
    mapper: { name: 'listName' },
    onError: useFormFailureToast(),
  });
  useCancelButton(!formState.isSubmitting);

  const submit = handleSubmit(async ({ listName, image }) => {
    const listId = await createList({ name: listName, currency: listCurrency });
    await dispatch(ensureListMembersThunk(listId));
    await addPicture(listId, image);
    showSummary(navigation, listId);
  });

  return (
    <>
      <NewListFields control={control} />
      <CurrencyPicker
        label={t('signed_in.list.create.currency')}
        value={listCurrency}
        onPress={() => navigation.navigate('ListCurrency', { listCurrency })}
      />
      <View style={styles.explanation}>
        <ToggleContent title={t('signed_in.list.info.currency_picker_title')}>
          {t('signed_in.list.info.currency_picker_description')}
        </ToggleContent>
      </View>
      <Button
        variant={ButtonVariant.Secondary}
        loading={formState.isSubmitting}
        onPress={() => submit()}
        testID="create-list-button"
      >
        {t('general.next')}
      </Button>
    </>
  );
}

const styles = StyleSheet.create({
  explanation: { flexGrow: 1, marginTop: 8, marginBottom: 16, paddingHorizontal: 12 },
});
