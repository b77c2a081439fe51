import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { recentPath } from '@/state/slices/listInvite';
import { useClock } from '@/state/useClock';
import { Text, type TextProps } from '@/ui/Text';

/**
 * Tells people whose link opens only after the sign-in why they are asked for it.
 * Always takes its space, so that nothing moves when it appears.
 */
export function OpenedLinkNote({ style, ...props }: TextProps) {
  const { t } = useTranslation();
  const openedLink = useAppSelector((state) => state.listInvite);
  const isWaiting = useClock(() => {
    const path = recentPath(openedLink, Date.now());
    // A payment request opens without a sign-in, and may be paid already.
    return path !== undefined && !path.startsWith('/payment_requests/');
  });
  return (
    <Text aria-hidden={!isWaiting} style={[style, !isWaiting && styles.hidden]} {...props}>
      {t('signed_out.home.to_open_the_link')}
    </Text>
  );
}

const styles = StyleSheet.create({ hidden: { opacity: 0 } });
