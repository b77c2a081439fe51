import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { openInbox } from '@/platform/links/mailApp';
import { showPlatformAlert } from '@/platform/views/alert';
import { Button, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Page, PageVariant } from '@/ui/Page';
import { QuicksandBold, QuicksandMedium } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { useTheme } from '@/ui/theme/useTheme';

const RESEND_EMAIL_MINUTES = 5;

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

  const resend = async () => setDidResend(await onResend());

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

  const color = label.primary.foreground;
  return (
    <Page variant={PageVariant.Secondary} useScrollView bounces contentContainerStyle={styles.page}>
      <Icon
        name={isReminder ? 'emailMissed' : 'inbox'}
        size={80}
        strokeWidth={1.25}
        color={isReminder ? label.error.foreground : color}
      />
      <QuicksandBold role="heading" style={[styles.title, { color }]}>
        {title ?? t('signed_out.verify.general.title')}
      </QuicksandBold>
      {!isReminder && (
        <View>
          <QuicksandMedium style={[styles.text, { color }]}>
            {t('signed_out.verify.general.subtitle')}
          </QuicksandMedium>
          <QuicksandBold style={[styles.text, { color }]}>{email}</QuicksandBold>
        </View>
      )}
      <QuicksandMedium style={[styles.text, styles.description, { color }]}>
        {description}
      </QuicksandMedium>
      <Button variant={ButtonVariant.Secondary} onPress={showInbox} style={styles.button}>
        {t('signed_out.verify.general.check')}
      </Button>
      {email !== '' && (
        <TextLink onPress={offerResend} style={styles.text}>
          {t('signed_out.verify.general.cta')}
        </TextLink>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  title: { marginTop: 24, marginBottom: 12, fontSize: 22, textAlign: 'center' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  description: { marginVertical: 28 },
  button: { alignSelf: 'stretch', marginBottom: 24 },
});
