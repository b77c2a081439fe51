import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { ContextMenuArea } from '@/platform/views/ContextMenuArea';
import { useAppSelector } from '@/state/hooks';
import { getFriendByIdSelector } from '@/state/slices/friends';
import { GenericCheckBox } from '@/ui/controls/GenericCheckBox';
import { useAlert } from '@/ui/dialogs/useAlert';
import { useSwipeGroup } from '@/ui/rows/SwipeGroup';
import { SwipeRow } from '@/ui/rows/SwipeRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { listCurrentMemberSelector } from '../../selectors';
import { Avatar } from '../Avatar';
import { ContactPickerCell } from './ContactPickerCell';

type ContactPickerCellFriendProps = {
  userId: string;
  listId?: string;
  multiple: boolean;
  isPicked: boolean;
  onPress: (userId: string, name: string) => void;
  /** Called after the user confirmed it. */
  onDelete: (userId: string) => void;
};

export function ContactPickerCellFriend({
  userId,
  listId,
  multiple,
  isPicked,
  onPress,
  onDelete,
}: ContactPickerCellFriendProps) {
  const { t } = useTranslation();
  const { container } = useTheme().colors;
  const { showAlert } = useAlert();
  const rows = useSwipeGroup();
  const friend = useAppSelector((state) => getFriendByIdSelector(state, userId))?.friend;
  const isOnList = useAppSelector(
    (state) => listId !== undefined && listCurrentMemberSelector(state, listId, userId) !== null,
  );
  const name = friend?.public_profile.full_name || t('signed_in.list.create.anonymous');
  const isDisabled = isOnList || !friend;

  function askToDelete() {
    const confirm = () => {
      rows.reset();
      onDelete(userId);
    };
    showAlert('dialog.remove_friend', confirm, undefined, true, true, rows.reset);
  }

  return (
    <SwipeRow
      renderActions={({ isOpen, wasSwiped }) => (
        <Pressable
          role="button"
          aria-hidden={!isOpen}
          tabIndex={isOpen ? 0 : -1}
          onPress={askToDelete}
          style={styles.delete}
        >
          {wasSwiped && (
            <View style={[styles.band, { backgroundColor: container.error.background }]} />
          )}
          <Text weight="bold" color="swipe">
            {t('general.delete')}
          </Text>
        </Pressable>
      )}
    >
      <ContextMenuArea onOpenMenu={askToDelete}>
        <ContactPickerCell
          role={multiple ? 'checkbox' : 'button'}
          aria-checked={multiple ? isPicked : undefined}
          aria-disabled={isDisabled}
          disabled={isDisabled}
          onPress={() => rows.isSwiping() || onPress(userId, name)}
          accessibilityActions={[{ name: 'delete', label: t('general.delete') }]}
          onAccessibilityAction={askToDelete}
        >
          <Avatar size={40} avatar={friend?.public_profile.avatar} userId={friend && userId} />
          <View style={styles.texts}>
            <Text numberOfLines={1}>{name}</Text>
            {isOnList && (
              <Text size={14} color="secondary" numberOfLines={1}>
                {t('signed_in.contact_picker.already_on_list')}
              </Text>
            )}
          </View>
          {multiple && (
            <GenericCheckBox isSelected={isPicked} isDisabled={isDisabled && !isPicked} />
          )}
        </ContactPickerCell>
      </ContextMenuArea>
    </SwipeRow>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, marginEnd: 36 },
  delete: { justifyContent: 'center', paddingHorizontal: 16 },
  // Wider than the button, so that it also fills the gap when the row is dragged further.
  band: { position: 'absolute', top: 0, bottom: 0, end: 0, width: 1000 },
});
