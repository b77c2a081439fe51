import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { createHeaderRightLabel } from './headerButtons';

type FormState = { isValid: boolean; isSubmitting: boolean };

/** Puts a form's "Save" button into the screen's header. */
export function useSaveButton({ isValid, isSubmitting }: FormState, onPress: () => unknown) {
  const navigation = useNavigation();
  const { t } = useTranslation();
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: createHeaderRightLabel(t('general.save'), {
        onPress,
        disabled: !isValid,
        loading: isSubmitting,
      }),
    });
  }, [navigation, t, onPress, isValid, isSubmitting]);
}
