import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from './Button';
import { Icon } from './Icon';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';

export const EmptyStateType = {
  Payments: 0,
  UnarchivedLists: 1,
  ArchivedLists: 2,
  Groups: 3,
} as const;
export type EmptyStateType = (typeof EmptyStateType)[keyof typeof EmptyStateType];

type EmptyStateProps = {
  type: EmptyStateType;
  title?: PlainKey;
  description: PlainKey;
  onPressList?: () => void;
};

/** The placeholder for an empty list: a picture and a text about what will appear there. */
export function EmptyState({ type, title, description, onPressList }: EmptyStateProps) {
  const { t } = useTranslation();
  const color = useTheme().colors.label.primary.foreground;
  return (
    <View style={styles.panel}>
      {type === EmptyStateType.ArchivedLists || type === EmptyStateType.Groups ? (
        <Icon name={ICONS[type]} size={60} color={color} strokeWidth={1.5} />
      ) : (
        <Image aria-hidden source={ILLUSTRATIONS[type]} style={styles.illustration} />
      )}
      {title && (
        <Text weight="bold" size={22} centered style={styles.title}>
          {t(title)}
        </Text>
      )}
      <Text lineHeight={22} centered style={styles.description}>
        {t(description)}
      </Text>
      {type === EmptyStateType.UnarchivedLists && (
        <Button variant={ButtonVariant.Secondary} onPress={onPressList} style={styles.button}>
          {t('signed_in.feed.add_list')}
        </Button>
      )}
    </View>
  );
}

const ICONS = {
  [EmptyStateType.ArchivedLists]: 'archive',
  [EmptyStateType.Groups]: 'groups',
} as const;

const ILLUSTRATIONS = {
  [EmptyStateType.UnarchivedLists]: require('@/assets/img/no-lists.svg'),
  [EmptyStateType.Payments]: require('@/assets/img/no-payments.svg'),
};

const styles = StyleSheet.create({
  panel: { alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  illustration: { width: 280, height: 125, marginBottom: 12 },
  title: { maxWidth: 320 },
  description: { maxWidth: 320 },
  button: { marginTop: 12 },
});
