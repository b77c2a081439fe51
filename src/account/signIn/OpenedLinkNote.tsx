import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { recentPath } from '@/state/slices/listInvite';
import { useClock } from '@/state/useClock';
import { Text, type TextProps } from '@/ui/Text';

/**
 * Tells people who have opened a link, such as that of a payment request, why they are asked to sign in.
 * Always takes its space, so that nothing moves when it appears.
 */
export function OpenedLinkNote({ style, ...props }: TextProps) {
  const { t } = useTranslation();
  const openedLink = useAppSelector((state) => state.listInvite);
  const isKept = useClock(() => recentPath(openedLink, Date.now()) !== undefined);
  return (
    <Text aria-hidden={!isKept} style={[style, !isKept && styles.hidden]} {...props}>
      {t('signed_out.home.to_open_the_link')}
    </Text>
  );
}

const styles = StyleSheet.create({ hidden: { opacity: 0 } });
