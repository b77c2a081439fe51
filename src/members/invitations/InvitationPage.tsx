/*
 * Wraps the screens that show an invitation and decides by the load status what appears: a loader,
 * a retry, a notice that the invitation is no longer valid, or the caller's own content. The
 * caller passes that content as a function, which runs only once there is an invitation to give
 * it. Loading and retrying stay with the caller, through `loaded` and `onRetry`.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ListInvitation } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import type { LoadedInvitation } from './useInvitation';

type InvitationPageProps = {
  loaded: LoadedInvitation;
  onRetry: () => void;
  children: (invitation: ListInvitation) => ReactNode;
};

/** Shows its children for an open invitation, and otherwise why there is none. */
export function InvitationPage({ loaded, onRetry, children }: InvitationPageProps) {
  // The conditions below exclude each other, so at most one part is drawn, and a new status would
  // leave the page blank until it gets a line here. `expired` and `refused` look the same on this
  // page, though `InvitationScreen` treats them differently.
  const { status } = loaded;
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      {status === 'loading' && <Loader />}
      {status === 'unreachable' && <ListTimeout hasNetworkError onFetchAgain={onRetry} centered />}
      {(status === 'expired' || status === 'refused') && <InvitationExpired />}
      {status === 'open' && children(loaded.invitation)}
    </Page>
  );
}

function InvitationExpired() {
  const { t } = useTranslation();
  // Taken from the context, so that screens using the page don't have to pass their `navigation`
  // along.
  const navigation = useNavigation();
  const { error } = useTheme().colors.icon;
  return (
    <View style={[styles.centre, styles.expired]}>
      <Icon name="syncError" size={60} color={error.foreground} strokeWidth={1.5} />
      <Text weight="bold" size={22} centered role="heading">
        {t('signed_in.invitations.expired_title')}
      </Text>
      <Text lineHeight={22} color="secondary" centered>
        {t('signed_in.invitations.expired_body')}
      </Text>
      <Button
        variant={ButtonVariant.Primary}
        onPress={() => navigation.goBack()}
        style={styles.button}
      >
        {t('signed_in.invitations.expired_cta')}
      </Button>
    </View>
  );
}

/**
 * `PAGE_COLUMN` is spread first, so the keys after it win where both set the same one.
 */
const styles = StyleSheet.create({
  centre: { flex: 1, justifyContent: 'center' },
  expired: { ...PAGE_COLUMN, alignItems: 'center', gap: 12, padding: 20 },
  button: { marginTop: 12 },
});
