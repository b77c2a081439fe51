/*
 * Shows one explanation, chosen by the `type` in the route. The type becomes a part of the text
 * keys for the header title and the body. The body is a single marked text whose `p`, `b` and
 * `picture` tags map to the components below, so the translation decides where a drawing stands.
 */
import { type ReactNode, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { MarkedText } from '@/localisation/MarkedText';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { Page, PageVariant } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { MemberBalanceDrawing, SettlementPreviewDrawing } from './drawings';
import { infoBoxKey } from './infoBoxKey';

/** Explains settling one's own balance, or all balances of a list. */
export function InfoBoxScreen({ navigation, route }: ScreenProps<'InfoBox'>) {
  const { t } = useTranslation();
  const key = infoBoxKey(route.params.type);
  const title = t(`signed_in.infobox.${key}.screen.title`);
  // A layout effect sets the title before the screen is painted, and again if the translated title
  // changes.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  return (
    <Page variant={PageVariant.Secondary} useScrollView contentContainerStyle={styles.page}>
      <MarkedText
        textKey={`signed_in.infobox.${key}.screen.text`}
        tags={{ p: Paragraph, b: Bold, picture: Picture }}
      />
    </Page>
  );
}

const Paragraph = ({ children }: { children: ReactNode }) => (
  <Text lineHeight={24}>{children}</Text>
);

const Bold = ({ children }: { children: ReactNode }) => <Text weight="bold">{children}</Text>;

/**
 * `id` comes from the translated text and must equal one of these three strings. Another id draws
 * nothing, though its caption still shows.
 */
const Picture = ({ id, caption }: { id: string; caption?: string }) => (
  <View style={styles.picture}>
    {id === 'member_balance_pay' && <MemberBalanceDrawing isOwed={false} />}
    {id === 'member_balance_request' && <MemberBalanceDrawing isOwed />}
    {id === 'settlement_preview' && <SettlementPreviewDrawing />}
    {caption ? (
      <Text size={12} color="secondary" centered style={styles.caption}>
        {caption}
      </Text>
    ) : null}
  </View>
);

const styles = StyleSheet.create({
  page: { gap: 32, paddingTop: 24, paddingHorizontal: 16 },
  picture: { alignItems: 'center', gap: 9 },
  caption: { maxWidth: 330 },
});
