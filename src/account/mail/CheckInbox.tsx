import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RESEND_EMAIL_MINUTES } from '@/api/limits';
import { useTranslation } from '@/localisation/useTranslation';
import { openInbox } from '@/platform/links/mailApp';
import { showPlatformAlert } from '@/platform/views/alert';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { useTheme } from '@/ui/theme/useTheme';

type CheckInboxProps = {
  email: string;
  title?: string;
  description: string;
  /** For a user who overlooked the email: shows a warning icon and omits the address. */
  isReminder?: boolean;
  /** The confirmation dialog shown before resending. */
  question: { title: string; message?: string };
  /** Resolves to whether the email was sent. */
  onResend: () => Promise<boolean>;
};

/** The "check your inbox" page: opens the mail app and offers to resend the email. */
export function CheckInbox({
  email,
  title,
  description,
  isReminder = false,
  question,
  onResend,
}: CheckInboxProps) {
  const { t } = useTranslation();
  const { label } = useTheme().colors;
  const [didResend, setDidResend] = useState(false);

  useEffect(() => {
    if (!didResend) return;
    const timer = setTimeout(() => setDidResend(false), RESEND_EMAIL_MINUTES * 60_000);
    return () => clearTimeout(timer);
  }, [didResend]);

  const showInbox = () =>
    openInbox().catch(({ name, message }: Error) =>
      showPlatformAlert({
        title: name,
        message,
        buttons: [{ text: t('general.ok'), style: 'default' }],
      }),
    );

  async function resend() {
    // Set during the request too, so that an impatient user doesn't get two emails.
    setDidResend(true);
    setDidResend(await onResend());
  }

  function offerResend() {
    const cancel = { text: t('general.cancel'), style: 'cancel' } as const;
    if (didResend) {
      showPlatformAlert({
        title: t('signed_out.verify.did_resend.title'),
        message: t('signed_out.verify.did_resend.body'),
        buttons: [{ text: t('general.ok'), style: 'default' }, cancel],
      });
    } else {
      const text = t('signed_out.verify.resend.cta');
      showPlatformAlert({
        message: '',
        ...question,
        buttons: [{ text, style: 'default', onPress: resend }, cancel],
      });
    }
  }

  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces contentContainerStyle={styles.page}>
      <Icon
        name={isReminder ? 'emailMissed' : 'inbox'}
        size={80}
        strokeWidth={1.25}
        color={(isReminder ? label.error : label.primary).foreground}
      />
      <Text weight="bold" size={22} centered role="heading" style={styles.title}>
        {title ?? t('signed_out.verify.general.title')}
      </Text>
      {!isReminder && (
        <View style={styles.address}>
          <Text lineHeight={22} centered>
            {t('signed_out.verify.general.subtitle')}
          </Text>
          <Text weight="bold" lineHeight={22} centered>
            {email}
          </Text>
        </View>
      )}
      <Text lineHeight={22} centered style={styles.description}>
        {description}
      </Text>
      <Button variant={ButtonVariant.Secondary} onPress={showInbox} style={styles.button}>
        {t('signed_out.verify.general.check')}
      </Button>
      {email !== '' && (
        <TextLink onPress={offerResend} lineHeight={22} centered>
          {t('signed_out.verify.general.cta')}
        </TextLink>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  title: { marginTop: 24, marginBottom: 12 },
  // Without a width, a long address would not wrap in browsers.
  address: { alignSelf: 'stretch' },
  description: { marginVertical: 28 },
  button: { alignSelf: 'stretch', marginBottom: 24 },
});
