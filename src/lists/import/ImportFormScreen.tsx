import { useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { FormPage } from '@/money/forms/FormPage';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { type CreateListProps, CreateListStartView } from '@/shell/routing/screenParams';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonVariant } from '@/ui/Button';
import { OFormSelect } from '@/ui/controls/OFormSelect';
import { NewListFields, type NewListValues } from '../create/NewListFields';
import { showSummary } from '../create/showSummary';
import { useNewList } from '../create/useNewList';
import { splitwiseImportThunk } from './thunks';

/** Names the imported list, and asks which of the file's people is the user. */
export function ImportFormScreen({ navigation, route }: CreateListProps<'ImportForm'>) {
  const { data, listName, listCurrency, members, memberId } = route.params;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { createList, addPicture } = useNewList();
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm<NewListValues>({ defaultValues: { listName, image: null } }),
    mapper: { name: 'listName' },
    onError: useFormFailureToast(),
  });
  const ownName = memberId === undefined ? undefined : members[memberId];

  const submit = handleSubmit(async (values) => {
    if (!ownName) return;
    const listId = await createList({ name: values.listName, currency: listCurrency });
    const importId = await dispatch(splitwiseImportThunk(listId, data, ownName));
    await addPicture(listId, values.image);
    if (!importId) return showSummary(navigation, listId);
    // Leaves this form out, so that no back button leads to importing the file again.
    navigation.reset({
      routes: [
        { name: 'Start', params: { view: CreateListStartView.Import } },
        { name: 'ImportPolling', params: { importId, listId } },
      ],
    });
  });

  return (
    <FormPage>
      <NewListFields control={control} />
      <View style={styles.member}>
        <OFormSelect
          placeholder={t('signed_in.list.import.pick_yourself')}
          value={ownName}
          onPress={() => navigation.navigate('ImportMembers', { members, memberId })}
        />
      </View>
      <Button
        variant={ButtonVariant.Secondary}
        disabled={!ownName}
        loading={formState.isSubmitting}
        onPress={() => submit()}
      >
        {t('signed_in.list.import_list')}
      </Button>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  member: { flexGrow: 1, marginBottom: 16 },
});
