import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { withBackArrow, withCancelButton } from '../routing/screenTable';

/**
 * Puts "Cancel" into the screen's header. While leaving takes nothing back, such as what is being sent,
 * it is a back arrow.
 */
export function useCancelButton(canCancel: boolean) {
  const navigation = useNavigation();
  const { t } = useTranslation();
  useLayoutEffect(() => {
    navigation.setOptions((canCancel ? withCancelButton : withBackArrow)({ navigation, t }));
  }, [navigation, t, canCancel]);
}
