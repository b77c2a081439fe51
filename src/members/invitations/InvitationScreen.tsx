/*
 * Shows a signed-out visitor the list they are invited to, with ways to log in or register. The
 * token comes from the route, `useInvitation` loads what belongs to it, and `InvitationPage`
 * covers every status but an open invitation. Meanwhile the token goes into the store, which is
 * how the invitation outlasts the sign-in.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { InnerScreenProps, SignedOutParams } from '@/shell/routing/screenParams';
import { useAppDispatch } from '@/state/hooks';
import { addOrUpdateInviteToken } from '@/state/slices/listInvite';
import { BottomBar } from '@/ui/BottomBar';
import { Button, ButtonVariant } from '@/ui/Button';
import { PAGE_COLUMN } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { InvitationPage } from './InvitationPage';
import { ListJoinInfo } from './ListJoinInfo';
import { useInvitation } from './useInvitation';

/** An invitation link opened while signed out. The lists tab takes it up after the sign-in. */
export function InvitationScreen({
  navigation,
  route,
}: InnerScreenProps<SignedOutParams, 'Invitation'>) {
  const token = route.params.listInviteToken;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { loaded, retry } = useInvitation(token);

  // An expired one too: its holder may be on the list already.
  const isWorthKeeping = loaded.status !== 'loading' && loaded.status !== 'refused';
  // Stores the token as soon as the status allows, not on a button press, so it is pending
  // whichever way the user signs in. `unreachable` counts as worth keeping too, because a failed
  // load doesn't show that the invitation is invalid. The effect depends on the boolean and not on
  // `loaded`, so going from one kept status to another doesn't store the token again.
  useEffect(() => {
    if (isWorthKeeping) dispatch(addOrUpdateInviteToken({ token }));
  }, [dispatch, token, isWorthKeeping]);

  // Login and Register are opened without the token, since the store already holds it by the time
  // these buttons are shown.
  return (
    <InvitationPage loaded={loaded} onRetry={retry}>
      {({ list_summary }) => (
        <>
          <ScrollView contentContainerStyle={styles.content}>
            <Text weight="bold" size={18} centered role="heading">
              {t('signed_out.invitation.you_are_invited')}
            </Text>
            <ListJoinInfo list={list_summary} />
            <Text color="secondary" centered>
              {t('signed_out.invitation.to_join_the_list')}
            </Text>
          </ScrollView>
          <BottomBar>
            <Button variant={ButtonVariant.Secondary} onPress={() => navigation.navigate('Login')}>
              {t('signed_out.home.login')}
            </Button>
            <View style={styles.register}>
              <Text centered>{t('web.login.no_account_label')}</Text>
              <TextLink centered onPress={() => navigation.navigate('Register')}>
                {t('web.login.create_account')}
              </TextLink>
            </View>
          </BottomBar>
        </>
      )}
    </InvitationPage>
  );
}

const styles = StyleSheet.create({
  content: { ...PAGE_COLUMN, gap: 24, padding: 20 },
  register: { alignItems: 'center', gap: 4, marginTop: 8 },
});
