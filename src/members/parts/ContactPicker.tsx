import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormScreen } from '@/money/forms/formScreens';
import { SearchInput } from '@/money/forms/SearchInput';
import { uuid } from '@/platform/device/random';
import { KeyboardFrame } from '@/platform/input/KeyboardFrame';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { useStableCallback } from '@/state/useStableCallback';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { useRequestFailureAlert } from '@/ui/dialogs/useRequestFailureAlert';
import { ListTimeout } from '@/ui/ListTimeout';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { SwipeGroup, useSwipeGroup } from '@/ui/rows/SwipeGroup';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { deleteFriendThunk, type FriendSection, FriendSectionType } from '../friends';
import {
  type ContactPickerContact,
  ContactPickerContactType,
  hasContact,
  hasOtherThanUser,
} from '../pickedContacts';
import {
  CONTACT_PICKER_CELL_HEIGHT,
  ContactPickerCellHeader,
  ContactPickerIncludeAnonymousCell,
  ContactPickerIncludeMyselfCell,
} from './contactPicker/ContactPickerCell';
import { ContactPickerCellFriend } from './contactPicker/ContactPickerCellFriend';
import { PickedContactList } from './contactPicker/PickedContactList';
import { useFriendSearch } from './contactPicker/useFriendSearch';

export const ContactPickerVariant = { Participants: 0, Members: 1 } as const;
export type ContactPickerVariant = (typeof ContactPickerVariant)[keyof typeof ContactPickerVariant];

const HEADINGS = {
  [FriendSectionType.Heading1]: 'signed_in.contact_picker.recents',
  [FriendSectionType.Heading2]: 'signed_in.contact_picker.zelvanto_contacts',
} as const;

type ContactPickerProps = {
  /** Friends who are members of this list are marked and can't be picked. */
  listId?: string;
  /** Somebody who was added elsewhere. If their name is still in the field, it is cleared. */
  addedName?: string;
  onFriendPress?: (userId: string) => void;
  /** Several contacts are picked, typed names too. The props below apply only then. */
  multiple?: boolean;
  /** Chooses the add button's label. */
  variant?: ContactPickerVariant;
  defaultValue?: ContactPickerContact[];
  includeMyself?: boolean;
  /** Shown under the add button. */
  note?: string;
  onAddContactsPress?: (contacts: ContactPickerContact[]) => unknown;
};

/** Searches, picks and deletes the user's friends. It fills a `Page` without bottom padding. */
export const ContactPicker = (props: ContactPickerProps) => (
  <SwipeGroup>
    <Picker {...props} />
  </SwipeGroup>
);

function Picker({
  listId,
  addedName,
  onFriendPress,
  multiple = false,
  defaultValue = [],
  includeMyself = false,
  variant,
  note,
  onAddContactsPress,
}: ContactPickerProps) {
  // The picked contacts would be lost with the screen, unlike a search.
  useFormScreen(!multiple);
  const { t } = useTranslation();
  const { border } = useTheme().colors;
  const bottom = safeAreaBottomOffset(useSafeAreaInsets());
  const dispatch = useAppDispatch();
  const showRequestFailure = useRequestFailureAlert();
  const swipedRows = useSwipeGroup();
  const user = useAppSelector((state) => state.user);
  const search = useFriendSearch();
  const [contacts, setContacts] = useState(defaultValue);
  const list = useRef<FlashListRef<FriendSection>>(null);
  const input = useRef<TextInput>(null);

  const clearName = useEffectEvent((name?: string) => {
    if (search.query.trim() === name) search.clear();
  });
  useEffect(() => clearName(addedName), [addedName]);

  function pick(type: ContactPickerContactType, id: string, nickname: string) {
    const contact = { type, container: { id, nickname } };
    setContacts((picked) => [...picked, contact]);
    return contact;
  }
  const unpick = (id: string) =>
    setContacts((picked) => picked.filter(({ container }) => container.id !== id));

  const pressFriend = useStableCallback((userId: string, name: string) => {
    if (hasContact(contacts, userId)) return unpick(userId);
    if (multiple) {
      pick(ContactPickerContactType.Friend, userId, name);
      search.clear();
    }
    onFriendPress?.(userId);
  });

  const deleteFriend = useStableCallback((userId: string) => {
    unpick(userId);
    dispatch(deleteFriendThunk(userId)).catch(showRequestFailure);
  });

  function pickTypedName() {
    search.clear();
    return pick(ContactPickerContactType.Anonymous, uuid(), search.query);
  }

  function toggleMyself() {
    if (hasContact(contacts, user.id)) unpick(user.id);
    else pick(ContactPickerContactType.User, user.id, `${user.first_name} ${user.last_name}`);
  }

  const fromTop = (action: () => void) => () => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    action();
  };

  const isFiltered = search.query.trim() !== '';

  const addWithTyped = useStableCallback((typed: string) => {
    // The user may have gone on typing while the search ran.
    if (search.query === typed) return onAddContactsPress?.([...contacts, pickTypedName()]);
  });

  /** Adds the name that is still in the field too. */
  async function add() {
    if (!isFiltered) return onAddContactsPress?.(contacts);
    if (await search.hasNoMatch()) return addWithTyped(search.query);
    // A friend may be meant, so the user chooses between the friends and the typed name.
    fromTop(Keyboard.dismiss)();
  }

  const includeCell = isFiltered ? (
    <ContactPickerIncludeAnonymousCell
      query={search.query}
      onPress={() => {
        pickTypedName();
        // In browsers the press took the focus, and the next name usually follows.
        input.current?.focus();
      }}
    />
  ) : (
    includeMyself && (
      <ContactPickerIncludeMyselfCell
        isPicked={hasContact(contacts, user.id)}
        onPress={toggleMyself}
      />
    )
  );
  // A later search shows its spinner in the field.
  const isOpening = !search.isInitialized || !search.hasFetchedOnce;

  return (
    <KeyboardFrame
      scrolls={false}
      actions={
        multiple && (
          <AddBar
            variant={variant}
            note={note}
            disabled={!isFiltered && !hasOtherThanUser(contacts)}
            onPress={add}
          />
        )
      }
    >
      {search.isInitialized && (
        <View style={[styles.top, { borderColor: border.secondary }]}>
          <SearchInput
            placeholder={t('signed_in.contact_picker.input.placeholder')}
            style={styles.search}
            ref={input}
            value={search.query}
            isLoading={search.isSearching}
            onChangeText={(text) => {
              // The list reuses an open row for another friend.
              swipedRows.reset();
              search.type(text);
            }}
            onSubmitEditing={fromTop(search.submit)}
            onQueryReset={fromTop(search.reset)}
          />
          {multiple && <PickedContactList data={contacts} onRemove={unpick} />}
        </View>
      )}
      <VirtualList
        ref={list}
        data={search.rows}
        keyExtractor={({ key }) => key}
        getItemType={({ type }) => type}
        renderItem={({ item }) =>
          item.type === FriendSectionType.Friend ? (
            <ContactPickerCellFriend
              userId={item.userId}
              listId={listId}
              multiple={multiple}
              isPicked={hasContact(contacts, item.userId)}
              onPress={pressFriend}
              onDelete={deleteFriend}
            />
          ) : (
            <ContactPickerCellHeader>{t(HEADINGS[item.type])}</ContactPickerCellHeader>
          )
        }
        ItemSeparatorComponent={GenericSeparator}
        ListHeaderComponent={
          multiple && search.isInitialized && includeCell ? (
            <>
              {includeCell}
              <GenericSeparator />
            </>
          ) : null
        }
        ListEmptyComponent={
          isOpening && !search.hasFailed ? (
            <Spinner style={styles.spinner} />
          ) : (
            <ListTimeout
              hasNetworkError={search.hasFailed}
              onFetchAgain={search.submit}
              style={styles.timeout}
            >
              {/* With `multiple`, a name without a match is offered as a new member instead. */}
              {search.hasAnswer && !(multiple && isFiltered) && (
                <Text color="secondary" lineHeight={22} centered style={styles.empty}>
                  {t(
                    isFiltered
                      ? 'errors.no_zelvanto_contacts_after_filter'
                      : 'signed_in.contact_picker.no_contacts_yet',
                  )}
                </Text>
              )}
            </ListTimeout>
          )
        }
        ListFooterComponent={
          search.hasFetchedOnce && search.hasMore ? (
            <ListTimeout
              hasNetworkError={search.hasFailed}
              onFetchAgain={search.fetchMore}
              style={styles.more}
            >
              <Spinner style={styles.spinner} />
            </ListTimeout>
          ) : null
        }
        refreshControl={
          <RefreshControl refreshing={search.isRefreshing} onRefresh={search.refresh} />
        }
        onEndReached={search.fetchMore}
        onScroll={swipedRows.reset}
        maintainVisibleContentPosition={{ disabled: true }}
        drawDistance={useDrawDistance(CONTACT_PICKER_CELL_HEIGHT)}
        keyboardShouldPersistTaps="handled"
        // With `keyboardDismissMode`, browsers would also blur the field when a search scrolls up.
        onScrollBeginDrag={Keyboard.dismiss}
        style={styles.list}
        contentContainerStyle={{ paddingBottom: multiple ? 0 : bottom }}
      />
    </KeyboardFrame>
  );
}

type AddBarProps = Pick<ContactPickerProps, 'variant' | 'note'> & {
  disabled: boolean;
  onPress: () => Promise<unknown>;
};

function AddBar({ variant, note, disabled, onPress }: AddBarProps) {
  const { t } = useTranslation();
  const [isAdding, setIsAdding] = useState(false);

  async function add() {
    setIsAdding(true);
    await onPress().catch(reportUnexpected);
    setIsAdding(false);
  }

  return (
    <BottomBar note={note}>
      <Button
        variant={ButtonVariant.Secondary}
        disabled={disabled}
        loading={isAdding}
        onPress={add}
      >
        {variant === ContactPickerVariant.Participants
          ? t('signed_in.contact_picker.add_participants')
          : t('signed_in.contact_picker.add_members')}
      </Button>
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  search: { marginHorizontal: 16 },
  top: { paddingVertical: 10, borderBottomWidth: StyleSheet.hairlineWidth },
  // One row stays visible. On a small phone the keyboard then covers the add button.
  list: { minHeight: CONTACT_PICKER_CELL_HEIGHT },
  spinner: { height: 60 },
  timeout: { marginTop: 48 },
  more: { paddingVertical: 24 },
  empty: { paddingVertical: 40, paddingHorizontal: 16 },
});
