import { StyleSheet, View } from 'react-native';
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated';
import type { List } from '@/api/records/lists';
import { useTranslation } from '@/localisation/useTranslation';
import { ListMembersRow } from '@/members/parts/ListMembersRow';
import { listSortedAvailableMembersSelector } from '@/members/selectors';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { OImage } from '@/ui/pictures/OImage';
import { FallbackTypes, OImagePicker } from '@/ui/pictures/OImagePicker';
import { Text } from '@/ui/Text';
import { useListTab } from '../parts/ListTabContext';
import { LIST_HEADER_SIZE } from '../parts/listLayout';
import { useListPicture } from '../useListPicture';

const PICTURE_SIZE = 100;

/** The list's picture, name and members. They shrink and fade while the header slides away. */
export function ListInfo({ list }: { list: List }) {
  const navigation = useAppNavigation();
  const { translationY } = useListTab();
  const members = useAppSelector((state) =>
    listSortedAvailableMembersSelector(state, list.id, state.user.id),
  );

  const collapse = useAnimatedStyle(() => {
    const y = translationY.get();
    const opacity = interpolate(y, [10, 125], [1, 0], Extrapolation.CLAMP);
    return {
      opacity,
      // Invisible buttons must not be focusable in a browser.
      visibility: opacity === 0 ? 'hidden' : 'inherit',
      transform: [
        { translateY: interpolate(y, [0, 250], [0, 120]) },
        { scale: interpolate(y, [0, 250], [1, 0.2]) },
      ],
    };
  });

  return (
    <Animated.View style={[styles.header, collapse]}>
      <ListPicture list={list} />
      <PressableOpacity
        onPress={() => navigation.navigate('ListInfo', { id: list.id })}
        style={styles.block}
      >
        <Text weight="bold" size={20} numberOfLines={2}>
          {list.name}
        </Text>
        <View style={styles.members}>
          <ListMembersRow listMembers={members} />
        </View>
      </PressableOpacity>
    </Animated.View>
  );
}

function ListPicture({ list }: { list: List }) {
  const { t } = useTranslation();
  const { picked, setImage } = useListPicture(list.id);
  const { medium, large } = list.image.image ?? {};
  const uri = picked?.path ?? medium;

  return uri ? (
    <OImage
      aria-label={`${t('general.photo')}, ${list.name}`}
      source={{ uri }}
      largeImage={picked ? undefined : { uri: large }}
      showFullImageOnPress
      squared
      style={styles.picture}
    />
  ) : (
    <OImagePicker
      size={PICTURE_SIZE}
      fallbackType={FallbackTypes.logoWithCamera}
      squared
      isSquareImageCropper
      setImage={setImage}
      style={styles.picker}
    />
  );
}

const styles = StyleSheet.create({
  header: {
    height: LIST_HEADER_SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
  },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE },
  picker: { alignSelf: 'center', marginTop: 0, marginBottom: 0 },
  block: { flex: 1, alignItems: 'flex-start' },
  members: { maxWidth: '100%' },
});
