/*
 * Loads the invitation for the route's token, lets the user pick a place and sends the choice.
 * `useInvitation` supplies the state, `InvitationPage` takes it together with a function that
 * renders the invitation, and the inner component keeps the choice and runs the mutation. Success
 * goes up through `onJoined`, which opens the list. A refusal goes up through `onRefused`, which
 * is the hook's `retry`, so the invitation is fetched afresh.
 */
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListInvitationState } from '@/api/entities/enumerations';
import { isRefusal } from '@/api/errors';
import type { Avatar as AvatarRecord } from '@/api/records/images';
import type { ListInvitation } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useAppSelector } from '@/state/hooks';
import { isLoggedInSelector } from '@/state/slices/user';
import { useMutation } from '@/state/useMutation';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { ChoiceRow } from '@/ui/rows/ChoiceRow';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';
import { acceptListInvitationThunk } from '../invitationThunks';
import { Avatar } from '../parts/Avatar';
import { useListInvitationUtils } from '../useListInvitationUtils';
import { InvitationPage } from './InvitationPage';
import { ListJoinInfo } from './ListJoinInfo';
import { useInvitation } from './useInvitation';

/** Asks a signed-in user who they are in the list, and joins it. */
export function JoinListScreen({ navigation, route }: ScreenProps<'JoinList'>) {
  const { t } = useTranslation();
  const { welcome } = useListInvitationUtils();
  const { loaded, retry } = useInvitation(route.params.listInviteToken);

  // An expired or refused invitation can't be joined, so the title is emptied. It stays while the
  // invitation is loading or unreachable, since it may still open.
  const isGone = loaded.status === 'expired' || loaded.status === 'refused';
  useLayoutEffect(() => {
    navigation.setOptions({ title: isGone ? '' : t('signed_in.invitations.join_list') });
  }, [navigation, t, isGone]);

  function openList(invitation: ListInvitation) {
    // The user may have left this screen while the request ran, and then the list doesn't open by
    // itself. `replace` takes this screen off the stack, so going back doesn't lead to an
    // invitation that has been accepted. The welcome follows in both cases.
    if (navigation.isFocused()) navigation.replace('List', { id: invitation.list_summary.id });
    welcome(invitation);
  }

  return (
    <InvitationPage loaded={loaded} onRetry={retry}>
      {(invitation) => (
        <InvitationExists invitation={invitation} onJoined={openList} onRefused={retry} />
      )}
    </InvitationPage>
  );
}

/**
 * Null means joining without taking a member's place, while undefined means that nothing is chosen
 * yet. Keep the two apart: the join button is disabled for undefined alone.
 */
const NEW_MEMBER = null;

/** The members without an account, whose place the user can take. */
const candidatesOf = ({ list_summary }: ListInvitation) =>
  list_summary.member_summaries
    .map(({ member_summary }) => member_summary)
    .filter(
      ({ state }) =>
        state === ListInvitationState.Anonymous || state === ListInvitationState.Invited,
    )
    .sort((a, b) => a.nickname.toLowerCase().localeCompare(b.nickname.toLowerCase()));

type InvitationExistsProps = {
  invitation: ListInvitation;
  /**
   * Gets the invitation as it was loaded before the join, not an answer to the join.
   */
  onJoined: (invitation: ListInvitation) => void;
  /** Somebody else may have taken the chosen place. */
  onRefused: () => void;
};

/**
 * Shows the places as one radio group, with the candidates as rows and the new member as the
 * footer. Both headings and the footer need at least one candidate. Somebody who isn't logged in
 * sees the places but gets no button.
 */
function InvitationExists({ invitation, onJoined, onRefused }: InvitationExistsProps) {
  const { t } = useTranslation();
  const showFailure = useFailureToast();
  const isLoggedIn = useAppSelector(isLoggedInSelector);
  const [accept, { loading }] = useMutation(acceptListInvitationThunk);
  // The sort works in place, but on the new array from `map` and `filter`, so the loaded
  // invitation keeps its own order.
  const candidates = candidatesOf(invitation);
  const hasChoice = candidates.length > 0;
  // With no candidates there is nothing to pick, so the choice starts at `NEW_MEMBER` and the
  // button works at once. Otherwise it starts undefined, which forces a pick. The initial value is
  // read on the first render only, so later candidates don't reset the choice while this component
  // stays mounted.
  const [memberId, setMemberId] = useState<string | typeof NEW_MEMBER | undefined>(
    hasChoice ? undefined : NEW_MEMBER,
  );

  // The failure handler is the second argument of `then`, so it gets a failed request but not an
  // error thrown by `onJoined`.
  const join = () =>
    accept(invitation.token, memberId ?? NEW_MEMBER).then(
      () => onJoined(invitation),
      (error) => {
        showFailure(error);
        // After a refusal the same request would hardly fare better, so the places are loaded
        // again. Other failures, such as a lost connection, leave `memberId` alone, and the next
        // press sends the same choice.
        if (isRefusal(error)) onRefused();
      },
    );

  return (
    <>
      <VirtualList
        role="radiogroup"
        data={candidates}
        keyExtractor={({ id }) => id}
        renderItem={({ item: { id, nickname, avatar } }) => (
          <Place
            text={nickname}
            avatar={avatar}
            isSelected={id === memberId}
            onPress={() => setMemberId(id)}
          />
        )}
        ListHeaderComponent={
          <>
            <View style={styles.info}>
              <ListJoinInfo list={invitation.list_summary} />
            </View>
            {hasChoice && <Heading>{t('signed_in.invitations.choose_who_you_are')}</Heading>}
          </>
        }
        ListFooterComponent={
          hasChoice ? (
            <>
              <Heading>{t('signed_in.invitations.not_in_the_list')}</Heading>
              <Place
                text={t('signed_in.invitations.join_as_new_member')}
                isSelected={memberId === NEW_MEMBER}
                onPress={() => setMemberId(NEW_MEMBER)}
              />
            </>
          ) : null
        }
      />
      {isLoggedIn && (
        <BottomBar
          note={hasChoice ? t('signed_in.invitations.pick_member_or_new_member') : undefined}
        >
          <Button
            variant={ButtonVariant.Secondary}
            disabled={memberId === undefined}
            loading={loading}
            onPress={join}
          >
            {t('signed_in.invitations.join_list')}
          </Button>
        </BottomBar>
      )}
    </>
  );
}

const Heading = ({ children }: { children: string }) => (
  <>
    <Text weight="bold" size={18} role="heading" aria-level={2} style={styles.heading}>
      {children}
    </Text>
    <GenericSeparator />
  </>
);

/**
 * `avatar` is left out for the new member, whose row has no picture until it is selected.
 */
type PlaceProps = { text: string; avatar?: AvatarRecord; isSelected: boolean; onPress: () => void };

/** A place in the list. The selected one shows the user's own avatar. */
function Place({ avatar, ...props }: PlaceProps) {
  const ownAvatar = useAppSelector(({ user }) => user.avatar);
  // Selecting a row previews the result: the member's picture gives way to the user's own, and
  // returns when another row is chosen.
  const shown = props.isSelected ? ownAvatar : avatar;
  return (
    <>
      <ChoiceRow height={58} leading={shown && <Avatar size={40} avatar={shown} />} {...props} />
      <GenericSeparator />
    </>
  );
}

const styles = StyleSheet.create({
  info: { paddingTop: 16, paddingHorizontal: 20 },
  heading: { paddingTop: 32, paddingBottom: 10, paddingHorizontal: 16 },
});
