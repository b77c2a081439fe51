import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { ListMembersRow } from '@/members/parts/ListMembersRow';
import { UninvitedMemberList } from '@/members/parts/UninvitedMemberList';
import { useListShare } from '@/members/useListShare';
import { useFormat } from '@/money/format/useFormat';
import type { CreateListProps } from '@/shell/routing/screenParams';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';

/** Says which of the added members have joined, and which still need an invitation. */
export function ListInvitedMembersScreen({ route }: CreateListProps<'ListInvitedMembers'>) {
  const { listId, containers } = route.params;
  const { t } = useTranslation();
  const { formatListInviteMemberNames } = useFormat();
  const { awaitedBy, handleListShare } = useListShare(listId);
  const joined = containers.filter(({ member }) => member.user_id !== null);
  const isOneToInvite = containers.length - joined.length === 1;

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <UninvitedMemberList
        containers={containers}
        header={
          <View style={styles.header}>
            {joined.length > 0 && (
              <View style={styles.joined}>
                <ListMembersRow listMembers={joined} avatarSize={40} />
                <Text centered>{formatListInviteMemberNames(joined)}</Text>
              </View>
            )}
            <Text weight="bold" size={18} role="heading">
              {t('signed_in.list.invite.invite')}
            </Text>
          </View>
        }
        footer={
          <Text size={14} color="secondary" numberOfLines={2} style={styles.footer}>
            {t(`signed_in.list.invite.${isOneToInvite ? 'member' : 'members'}_not_yet_invited`)}
          </Text>
        }
      />
      <BottomBar note={t('signed_in.list.invite.members_can_pick_or_join_as_new_member')}>
        <Button
          variant={ButtonVariant.Secondary}
          loading={awaitedBy !== undefined}
          onPress={handleListShare}
        >
          {t('signed_in.list.invite.share_list_invitation')}
        </Button>
      </BottomBar>
    </Page>
  );
}

const styles = StyleSheet.create({
  header: { gap: 24, padding: 16 },
  joined: { gap: 8 },
  footer: { margin: 16 },
});
