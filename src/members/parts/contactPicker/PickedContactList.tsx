import { useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import Animated, {
  LinearTransition,
  useAnimatedStyle,
  withTiming,
  ZoomIn,
  ZoomOut,
} from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { getFriendByIdSelector } from '@/state/slices/friends';
import { CloseBadge } from '@/ui/controls/CloseBadge';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { type ContactPickerContact, ContactPickerContactType } from '../../pickedContacts';
import { Avatar } from '../Avatar';

const PICKED_CONTACT_LIST_CELL_HEIGHT = 74;
const PICKED_CONTACT_LIST_CELL_WIDTH = 48;
const PICKED_CONTACT_LIST_INSET = 20;
const HEIGHT = PICKED_CONTACT_LIST_CELL_HEIGHT + PICKED_CONTACT_LIST_INSET;
const UNFOLD = { duration: 175 };
const CLOSE_GAP = LinearTransition.delay(200);

type OnRemove = (id: string) => void;

/** The strip of picked contacts. It has no height while it is empty. */
export function PickedContactList({
  data,
  onRemove,
}: {
  data: ContactPickerContact[];
  onRemove: OnRemove;
}) {
  const strip = useRef<ScrollView>(null);
  const shownCount = useRef(data.length);
  const isEmpty = data.length === 0;
  const unfold = useAnimatedStyle(() => ({
    height: withTiming(isEmpty ? 0 : HEIGHT, UNFOLD),
    opacity: isEmpty ? 0 : withTiming(1, UNFOLD),
  }));

  function showNewest() {
    if (data.length > shownCount.current) strip.current?.scrollToEnd();
    shownCount.current = data.length;
  }

  return (
    <Animated.View style={unfold}>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={showNewest}
        contentContainerStyle={styles.strip}
      >
        {data.map((contact) => (
          <PickedContactListCell key={contact.container.id} {...contact} onRemove={onRemove} />
        ))}
      </ScrollView>
    </Animated.View>
  );
}

function PickedContactListCell({
  type,
  container: { id, nickname },
  onRemove,
}: ContactPickerContact & { onRemove: OnRemove }) {
  const { t } = useTranslation();
  const { container, label } = useTheme().colors;
  const friend = useAppSelector((state) => getFriendByIdSelector(state, id))?.friend.public_profile;
  const userAvatar = useAppSelector(({ user }) => user.avatar);
  const name = friend?.full_name || nickname;

  return (
    <Animated.View entering={ZoomIn} exiting={ZoomOut} layout={CLOSE_GAP} style={styles.cell}>
      <Avatar
        size={PICKED_CONTACT_LIST_CELL_WIDTH}
        avatar={type === ContactPickerContactType.User ? userAvatar : friend?.avatar}
      />
      <Text size={14} numberOfLines={1} centered style={styles.name}>
        {name}
      </Text>
      <CloseBadge
        aria-label={`${t('general.clear')}: ${name}`}
        size={20}
        colors={{ ...container.primary, ...label.primary }}
        onPress={() => onRemove(id)}
        style={styles.remove}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  strip: {
    gap: 20,
    paddingTop: PICKED_CONTACT_LIST_INSET,
    paddingHorizontal: PICKED_CONTACT_LIST_INSET,
  },
  cell: {
    width: PICKED_CONTACT_LIST_CELL_WIDTH,
    height: PICKED_CONTACT_LIST_CELL_HEIGHT,
    alignItems: 'center',
    gap: 4,
  },
  // Reaches into the gaps, or hardly any name would fit.
  name: { width: 64, maxWidth: 64 },
  remove: { position: 'absolute', top: -6, end: -6 },
});
