/*
 * Shows the members from the route's `containers` under a warning box, with two buttons below them
 * that share the invitation of the list `listId`. The rows and the buttons don't depend on each
 * other: the rows come straight from the route parameters, while both buttons get their handlers
 * and their busy state from one `useListShare` call.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { UninvitedMemberList } from '../parts/UninvitedMemberList';
import { useListShare } from '../useListShare';

/** Offers the list's invitation link for the members who were just added by name. */
export function InviteListMembersScreen({ route }: ScreenProps<'InviteListMembers'>) {
  const { listId, containers } = route.params;
  const { t } = useTranslation();
  const { background, border, primary } = useTheme().colors.box.warning;
  // `awaitedBy` names the button that is waiting, so one value drives both spinners: with
  // 'whatsApp' the first button is loading and the second is not, with 'sheet' it is the reverse,
  // and with another value neither is.
  const { awaitedBy, handleWhatsappShare, handleListShare } = useListShare(listId);

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <UninvitedMemberList
        containers={containers}
        header={
          <View style={[styles.warning, { backgroundColor: background, borderColor: border }]}>
            <Text size={14} lineHeight={20} color={primary}>
              {t('signed_in.list.invite.not_invited_text')}
            </Text>
          </View>
        }
      />
      <BottomBar>
        <Button
          variant={ButtonVariant.Secondary}
          loading={awaitedBy === 'whatsApp'}
          onPress={handleWhatsappShare}
        >
          {t('signed_in.share.invite_whatsapp')}
        </Button>
        <Button
          variant={ButtonVariant.Tertiary}
          loading={awaitedBy === 'sheet'}
          onPress={handleListShare}
        >
          {t('signed_in.list.invite.share_list_invitation')}
        </Button>
      </BottomBar>
    </Page>
  );
}

const styles = StyleSheet.create({
  warning: { margin: 16, padding: 12, borderRadius: 10, borderWidth: StyleSheet.hairlineWidth },
});
