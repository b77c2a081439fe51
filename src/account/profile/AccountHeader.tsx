import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { FallbackTypes, OImagePicker } from '@/ui/pictures/OImagePicker';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { Text } from '@/ui/Text';
import { useAvatar } from './useAvatar';

/** The signed-in user's avatar, name and email, with links to the profile and login methods. */
export function AccountHeader() {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const user = useAppSelector((state) => state.user);
  const { image, loading, setImage } = useAvatar();
  return (
    <InsetGroupedListSection>
      <View style={styles.person}>
        <OImagePicker
          size={60}
          userId={user.id}
          initials={user.avatar.initials}
          image={image}
          loading={loading}
          setImage={setImage}
          fallbackType={FallbackTypes.logoWithCamera}
          isSquareImageCropper
          hideOverlayCamera
          useFrontCamera
          useCircularOverlay
          style={styles.avatar}
        />
        <Text weight="bold" size={18} centered>
          {`${user.first_name} ${user.last_name}`}
        </Text>
        <Text size={14} color="secondary" centered style={styles.email}>
          {user.email}
        </Text>
      </View>
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        icon={{ source: 'account' }}
        label={t('signed_in.account.my_profile')}
        onPress={() => navigation.navigate('ChangeNameCity')}
      />
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        icon={{ source: 'login' }}
        label={t('signed_in.login_methods.title')}
        onPress={() => navigation.navigate('LoginMethods')}
      />
    </InsetGroupedListSection>
  );
}

const styles = StyleSheet.create({
  person: { alignItems: 'center', padding: 16 },
  avatar: { marginTop: 0, marginBottom: 12 },
  email: { marginTop: 2 },
});
