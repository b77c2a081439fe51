import type { Ref } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { OFormInput } from '@/money/forms/OFormInput';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { useAppSelector } from '@/state/hooks';
import { selectCategoryById } from '@/state/slices/categories';
import { Icon } from '@/ui/Icon';
import { FallbackTypes, OImagePicker } from '@/ui/pictures/OImagePicker';
import { useTheme } from '@/ui/theme/useTheme';
import { useListTransaction, useScaffold } from '../editor/state/ListTransactionProvider';
import { TRAction } from '../editor/state/listTransactionReducer';
import { FontAwesomeCategory } from '../parts/FontAwesomeCategory';
import { useCategorySuggestion } from './useCategorySuggestion';

const FIELD_HEIGHT = 36;

type TransactionDescriptionProps = {
  /** The description field. */
  ref?: Ref<TextInput>;
  /** A picked picture, or the URL of the stored one. */
  transactionImage?: { path: string };
  setTransactionImage: (image?: PickedImage) => void;
  handleDescriptionNext?: () => void;
  handleCategoryPress: () => void;
};

/** The editor's row with the description, the category and the picture. */
export function TransactionDescription({
  ref,
  transactionImage,
  setTransactionImage,
  handleDescriptionNext,
  handleCategoryPress,
}: TransactionDescriptionProps) {
  const { t } = useTranslation();
  const { border, label } = useTheme().colors;
  const { dispatchTransaction } = useListTransaction();
  const name = useScaffold(({ transaction }) => transaction?.name);
  const error = useScaffold(({ errors }) => errors.description);
  const categoryId = useScaffold(({ transaction }) => transaction?.category_id);
  const category = useAppSelector((state) =>
    categoryId === undefined ? undefined : selectCategoryById(state, categoryId)?.category,
  );
  const suggestCategory = useCategorySuggestion();

  function describe(text: string) {
    dispatchTransaction({ action: TRAction.Description, payload: text });
    suggestCategory(text);
  }

  const choose = t('signed_in.expenses.choose_category_title');
  return (
    <View style={styles.row}>
      <OFormInput
        ref={ref}
        variant="small"
        value={name}
        onChangeText={describe}
        placeholder={t('signed_in.expenses.eg_dinner')}
        returnKeyType="next"
        onSubmitEditing={handleDescriptionNext}
        errorMessage={error}
        rightIcon={
          <View style={[styles.category, { borderColor: border.primary }]}>
            {category ? (
              <FontAwesomeCategory icon={category.icon} main_id={category.main_id} />
            ) : (
              <Icon name="category" size={18} color={label.secondary.foreground} />
            )}
          </View>
        }
        rightIconLabel={category ? `${choose}: ${category.sub_description}` : choose}
        onPressRightIcon={handleCategoryPress}
        style={styles.field}
      />
      <OImagePicker
        image={transactionImage}
        setImage={setTransactionImage}
        fallbackType={FallbackTypes.camera}
        size={FIELD_HEIGHT}
        squared
        hideOverlayCamera
        style={styles.picture}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  field: { flex: 1, marginBottom: 0 },
  category: {
    width: 32,
    height: 24,
    alignItems: 'flex-end',
    justifyContent: 'center',
    borderStartWidth: 1,
  },
  picture: { marginTop: 0, marginBottom: 0 },
});
