import { CommonActions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { ensureListMembersThunk } from '@/members/thunks';
import { useShareInvitation } from '@/members/useListShare';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';
import { listArchiveThunk } from '../thunks';
import { useLeaveList } from '../useLeaveList';
import { ListListCellMenuPreview } from './ListListCellMenuPreview';
import { archiveLabel, ListListMode } from './ListListMode';

const MAX_TITLE_LENGTH = 26;

const shorten = (name: string) =>
  name.length < MAX_TITLE_LENGTH ? name : `${name.slice(0, MAX_TITLE_LENGTH)}...`;

/** The handlers for the feed's rows. The screen must render `actionSheet`. */
export function useListActions(mode: ListListMode) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const isInFront = useIsInFront();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const showError = useFailureToast();
  const { shareList } = useShareInvitation();
  const { actionSheet, showActionSheet } = useActionSheet();
  const { leaveList } = useLeaveList(showActionSheet);
  const userId = useAppSelector(({ user }) => user.id);
  const isArchived = mode === ListListMode.Archived;

  const withMembers = (listId: string, goOn: () => void) =>
    dispatch(ensureListMembersThunk(listId)).then(
      () => isInFront() && goOn(),
      (error) => {
        reportUnexpected(error);
        if (isInFront()) showAlert('dialog.network_error');
      },
    );

  /** Resets the stack, so that going back leads to the list's settings and then to the list. */
  function openAddMembers(listId: string) {
    navigation.dispatch(({ routes, ...state }) =>
      CommonActions.reset({
        ...state,
        index: 3,
        routes: [
          ...routes.slice(0, 1),
          { name: 'List', params: { id: listId } },
          { name: 'ListInfo', params: { id: listId } },
          { name: 'AddListMembers', params: { listId } },
        ],
      }),
    );
  }

  const archive = (listId: string) =>
    dispatch(listArchiveThunk(listId, userId, !isArchived, true)).catch(showError);

  const options = {
    share: (listId: string) => ({
      text: t('signed_in.list.create.share'),
      onPress: () => shareList(listId),
    }),
    addMembers: (listId: string) => ({
      text: t('signed_in.list.create.add_members'),
      onPress: () => withMembers(listId, () => openAddMembers(listId)),
    }),
    addExpense: (listId: string) => ({
      text: t('web.titles.add_expense'),
      onPress: () =>
        withMembers(listId, () =>
          navigation.navigate('Transaction', { screen: 'CreateTransaction', listId }),
        ),
    }),
    archive: (listId: string) => ({
      text: t(archiveLabel(mode)),
      onPress: () => archive(listId),
    }),
    leave: (listId: string, listName: string) => ({
      text: t('web.list.leave'),
      isDestructive: isArchived,
      onPress: () => leaveList(listId, listName),
    }),
  };
  const shortcuts = (listId: string) => [
    options.share(listId),
    options.addMembers(listId),
    options.addExpense(listId),
  ];

  return {
    actionSheet,
    onPressList: (id: string) => navigation.navigate('List', { id }),
    onPressCreateList: () => navigation.navigate('CreateList'),
    onPressArchive: archive,
    onPressMore: (listId: string, listName: string) =>
      showActionSheet({
        label: listName,
        options: [
          options.share(listId),
          options.addMembers(listId),
          options.leave(listId, listName),
        ],
      }),
    onPressLongList: (listId: string, listName: string) =>
      showActionSheet({
        label: listName,
        ...(Platform.OS === 'ios' && {
          title: shorten(listName),
          preview: <ListListCellMenuPreview listId={listId} />,
        }),
        options: shortcuts(listId),
      }),
    /** The context menu also has the swipe actions, for mouse and keyboard users. */
    onOpenMenu: (listId: string, listName: string) =>
      showActionSheet({
        label: listName,
        options: [...shortcuts(listId), options.archive(listId), options.leave(listId, listName)],
      }),
  };
}
