import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { createHeaderRightLabel } from '@/shell/headers/headerButtons';

/** Puts "Edit" into the screen's header while its transaction is editable. */
export function useEditButton(isEditable: boolean | undefined, onEdit: () => void) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: isEditable
        ? createHeaderRightLabel(t('signed_in.expenses.edit'), { onPress: onEdit })
        : undefined,
    });
  }, [navigation, t, isEditable, onEdit]);
}
