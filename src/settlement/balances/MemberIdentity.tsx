import { StyleSheet, View } from 'react-native';
import { PAYMENT_METHOD_ALL } from '@/api/entities/paymentMethods';
import type { MemberTotal } from '@/api/records/balances';
import type { PublicProfileContainer } from '@/api/records/members';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { useListShare } from '@/members/useListShare';
import { useFormat } from '@/money/format/useFormat';
import { PAYMENT_METHODS } from '@/payments/paymentMethods';
import { canReceive, usePublicProfile } from '@/payments/publicProfiles';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { BUTTON_HEIGHT, Button, ButtonSize, ButtonVariant } from '@/ui/Button';
import { LogoTile } from '@/ui/pictures/LogoTile';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type MemberIdentityProps = { listId: string; total: MemberTotal; isYou: boolean };

/** Who a member is, and how they can be paid. */
export function MemberIdentity({ listId, total, isYou }: MemberIdentityProps) {
  const { t } = useTranslation();
  const { formatDateToActive } = useFormat();
  const { avatar, full_name, nickname, user } = total.member_total.member;
  const profileId = user?.public_profile?.id;
  const profile = usePublicProfile({ id: profileId, paymentMethods: PAYMENT_METHOD_ALL });
  const activeSince = formatDateToActive((profile?.public_profile.created_at ?? 0) * 1000);
  const methods = profile && <PaymentMethods profile={profile} isYou={isYou} />;

  return (
    <View style={styles.block}>
      {!profileId && <InactiveMember listId={listId} />}
      <Avatar size={60} avatar={avatar} portal name={nickname} />
      <View style={styles.names}>
        {full_name !== '' && (
          <Text weight="bold" size={18} centered numberOfLines={1}>
            {full_name}
          </Text>
        )}
        {nickname !== full_name && <Text centered>{truncateNickname(nickname)}</Text>}
        {profileId && (
          <View style={styles.late}>
            {activeSince !== '' && (
              <Text size={14} color="secondary" numberOfLines={1} adjustsFontSizeToFit>
                {t('signed_in.balance.active_since', { date: activeSince })}
              </Text>
            )}
            {!isYou && methods}
          </View>
        )}
        {/* The button for connecting one needs a line of its own. */}
        {isYou && <View style={styles.late}>{methods}</View>}
      </View>
    </View>
  );
}

function InactiveMember({ listId }: { listId: string }) {
  const { t } = useTranslation();
  const { background, primary } = useTheme().colors.box.warning;
  const { awaitedBy, handleListShare } = useListShare(listId);
  return (
    <View style={[styles.warning, { backgroundColor: background }]}>
      <Text size={14} color={primary} centered>
        {t('signed_in.balance.inactive_member')}
      </Text>
      <Button
        variant={ButtonVariant.Secondary}
        size={ButtonSize.Micro}
        loading={awaitedBy !== undefined}
        onPress={handleListShare}
      >
        {t('signed_in.share.share_list')}
      </Button>
    </View>
  );
}

function PaymentMethods({ profile, isYou }: { profile: PublicProfileContainer; isYou: boolean }) {
  const navigation = useAppNavigation();
  const { t } = useTranslation();

  if (canReceive(profile)) {
    return (
      <View style={styles.badges}>
        {Object.values(PAYMENT_METHODS)
          .filter(({ receivedOn }) => canReceive(profile, receivedOn))
          .map(({ name, logo }) => (
            <View key={name} accessible role="img" aria-label={t(name)}>
              <LogoTile logo={logo} size={26} />
            </View>
          ))}
      </View>
    );
  }
  // A profile that was stored for its picture alone says nothing about payment methods.
  if (!isYou || !profile.public_profile.payment_methods) return null;
  return (
    <Button
      variant={ButtonVariant.Secondary}
      size={ButtonSize.Micro}
      onPress={() => navigation.navigate('FinancialAccounts')}
    >
      {t('signed_in.balance.connect_payment_method')}
    </Button>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: 12, padding: 16 },
  names: { alignSelf: 'stretch', gap: 2 },
  // As high without its contents: they arrive late, and "Pay" below must not move under a finger.
  late: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    minHeight: BUTTON_HEIGHT.micro,
  },
  warning: { alignSelf: 'stretch', alignItems: 'center', gap: 10, padding: 12, borderRadius: 8 },
  badges: { flexDirection: 'row', gap: 8 },
});
