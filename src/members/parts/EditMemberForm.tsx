import { zodResolver } from '@hookform/resolvers/zod';
import { useNavigation } from '@react-navigation/native';
import { Fragment } from 'react';
import { useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import { handledByCaller } from '@/api/endpoints/requests';
import { ListInvitationState } from '@/api/entities/enumerations';
import { MAX_MEMBER_NAME_LENGTH } from '@/api/limits';
import type { List } from '@/api/records/lists';
import type { ListMember } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { truncateNickname } from '@/api/truncateNickname';
import { listEventProperties } from '@/lists/listEventProperties';
import { useLeaveList } from '@/lists/useLeaveList';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { FormInput } from '@/money/forms/FormInput';
import { editListMemberSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { analytics } from '@/platform/services/analytics';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import { onceInFront } from '@/shell/routing/onceInFront';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useFormFailureToast } from '@/shell/toasts/useFormFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { getListMemberThunk } from '@/state/sync/recordThunks';
import { useMutation } from '@/state/useMutation';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';
import { Page, PageVariant } from '@/ui/Page';
import { type ActionContainer, ActionItemType, ActionListCell } from '@/ui/rows/ActionList';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { Text } from '@/ui/Text';
import { listMemberSelector } from '../selectors';
import { deleteListMemberThunk, updateListMemberThunk } from '../thunks';
import { useListShare } from '../useListShare';
import { Avatar } from './Avatar';

type EditMemberFormProps = { listId: string; listMemberId: string };

/** The page that renames, invites or removes a member. It puts "Save" into the screen's header. */
export function EditMemberForm({ listId, listMemberId }: EditMemberFormProps) {
  const list = useAppSelector((state) => selectList(state, listId))?.list;
  const member = useAppSelector((state) => listMemberSelector(state, listId, listMemberId))?.member;
  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces>
      {/* Both are gone from the store while the screen closes after leaving the list. */}
      {list && member && <Form list={list} member={member} />}
    </Page>
  );
}

type FormProps = { list: List; member: ListMember };
type Action = ActionContainer & { run: () => unknown };

function Form({ list, member }: FormProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const isInFront = useIsInFront();
  const close = () => onceInFront(navigation, () => navigation.goBack());
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const { showFailure } = useNotificationToast();
  const showSuccess = useSuccessToast();
  const { actionSheet, showActionSheet } = useActionSheet();
  const { awaitedBy, handleWhatsappShare, handleListShare } = useListShare(list.id);
  const { leaveList, isLeaving } = useLeaveList(showActionSheet, { onLeft: close });
  const [fetchMember, { loading: isFetching }] = useMutation(getListMemberThunk);
  const [deleteMember, { loading: isRemoving }] = useMutation(deleteListMemberThunk);
  const isYou = useAppSelector(({ user }) => user.id === member.user_id);
  const { control, formState, handleSubmit } = useFormProxy({
    form: useForm({
      defaultValues: { nickname: truncateNickname(member.nickname) },
      resolver: zodResolver(editListMemberSchema),
      mode: 'onChange',
    }),
    onError: useFormFailureToast(),
  });
  const { isDirty, isValid, isSubmitting } = formState;
  const isBusy = isLeaving || isFetching || isRemoving || isSubmitting;
  const eventProperties = { ...listEventProperties(list), member_id: member.id };

  const save = handleSubmit(async ({ nickname }) => {
    if (nickname !== member.nickname) {
      await dispatch(updateListMemberThunk(member.id, nickname));
      analytics.logEvent('member_edit', eventProperties);
    }
    close();
  });
  const canSave = isDirty && isValid && !isBusy;
  useSaveButton({ isValid: canSave, isSubmitting }, save);

  function fail(error: unknown) {
    reportUnexpected(error);
    showFailure(t('toasts.error'));
  }

  async function remove() {
    try {
      await deleteMember(member.id);
    } catch (error) {
      return fail(error);
    }
    analytics.logEvent('member_delete', { ...eventProperties, member_state: 'deleted' });
    close();
    showSuccess(t('toasts.lists.delete_member'));
  }

  // Others may have changed the member's balance since it was stored, for example by settling.
  const askToRemove = () =>
    fetchMember(list.id, member.id, handledByCaller).then(({ member: fresh, permissions }) => {
      if (!isInFront()) return;
      if (fresh.deleted_at) close();
      else if (permissions?.delete) showAlert('dialog.remove_list', remove, undefined, true);
      else showAlert('dialog.not_settled');
    }, fail);

  const invitations: Action[] = [
    {
      action: { id: 'whatsapp', icon: 'whatsApp', label: t('signed_in.share.invite_whatsapp') },
      run: handleWhatsappShare,
    },
    {
      action: { id: 'share-list', icon: 'link', label: t('signed_in.list.create.share') },
      run: handleListShare,
    },
  ];
  const removal: Action = {
    action: {
      id: 'remove-member',
      icon: 'trash',
      type: ActionItemType.Destructive,
      label: t(isYou ? 'web.list.leave' : 'signed_in.list.create.remove'),
    },
    run: isYou ? () => leaveList(list.id, list.name) : askToRemove,
  };

  return (
    <>
      <MemberHeading member={member} />
      <FormInput
        control={control}
        name="nickname"
        placeholder={t('input_placeholders.name')}
        maxLength={MAX_MEMBER_NAME_LENGTH}
        returnKeyType="next"
        onSubmitEditing={() => canSave && save()}
        style={styles.field}
      />
      {[...(member.user_id === null ? invitations : []), removal].map((row) => (
        <Fragment key={row.action.id}>
          <GenericSeparator />
          <ActionListCell
            container={row}
            isBusy={isBusy || awaitedBy !== undefined}
            onPress={row.run}
          />
        </Fragment>
      ))}
      <GenericSeparator />
      {actionSheet}
    </>
  );
}

function MemberHeading({ member }: { member: ListMember }) {
  const { t } = useTranslation();
  const { formatDate } = useFormat();
  const { avatar, full_name, nickname, invitation, accepted_at, created_at } = member;
  const hasJoined = invitation?.invitation.state === ListInvitationState.Accepted;
  const joinedAt = accepted_at || created_at;

  return (
    <View style={styles.heading}>
      <Avatar
        size={60}
        avatar={avatar}
        image={{ uri: avatar.image?.medium }}
        portal
        name={nickname}
        style={styles.avatar}
      />
      {full_name !== '' && full_name !== nickname && (
        <Text weight="bold" size={18} numberOfLines={1} centered>
          {full_name}
        </Text>
      )}
      <Text numberOfLines={1} centered>
        {truncateNickname(nickname)}
      </Text>
      {hasJoined && joinedAt > 0 && (
        <Text size={14} color="secondary" centered>
          {t('signed_in.list.edit.joined_list_at', { date: formatDate(joinedAt * 1000) })}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { gap: 2, padding: 16, paddingTop: 24 },
  avatar: { alignSelf: 'center', marginBottom: 8 },
  field: { marginHorizontal: 16, marginBottom: 24 },
});
