import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { analytics } from '@/platform/services/analytics';
import { BottomTabController } from '@/shell/headers/BottomTabController';
import type { TabScreenProps } from '@/shell/routing/screenParams';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppSelector } from '@/state/hooks';
import { userSelector } from '@/state/slices/user';
import { InsetGroupedList } from '@/ui/rows/InsetGroupedList';
import { useTheme } from '@/ui/theme/useTheme';
import { useMailedToken } from '../mail/useMailedToken';
import { useUser } from '../useUser';
import { AccountHeader } from './AccountHeader';
import { AccountSettings } from './AccountSettings';

export function AccountScreen({ navigation, route }: TabScreenProps<'Account'>) {
  const { t } = useTranslation();
  const { showSuccess } = useNotificationToast();
  const { user, isLoggedIn } = useAppSelector(userSelector);
  const { getUser } = useUser();
  const { background } = useTheme().colors.container.primary;

  useMailedToken(route.params?.confirmToken, async (isConfirmed) => {
    if (!isConfirmed) return;
    const answer = await getUser().catch(reportUnexpected);
    if (answer && answer.current_user.email !== user.email) {
      showSuccess(t('signed_in.change_email.confirmation_message'));
      analytics.logEvent('account_activated', { account_creation_date: user.created_at });
    } else {
      // The link was for another account. This screen would name the user's own beside the message.
      navigation.jumpTo('List');
      showSuccess(t('signed_out.verify.verified.title'));
    }
  });

  if (!isLoggedIn) return null;
  return (
    <BottomTabController
      navigation={navigation}
      title={t('signed_in.tabbar.account')}
      backgroundColor={background}
    >
      {({ ref, componentProps }) => (
        <Animated.ScrollView ref={ref} {...componentProps}>
          <InsetGroupedList style={styles.list}>
            <AccountHeader />
            <AccountSettings />
          </InsetGroupedList>
        </Animated.ScrollView>
      )}
    </BottomTabController>
  );
}

const styles = StyleSheet.create({ list: { padding: 16 } });
