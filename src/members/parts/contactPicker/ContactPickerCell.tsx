import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { truncateNickname } from '@/api/truncateNickname';
import { MarkedText } from '@/localisation/MarkedText';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { GenericCheckBox } from '@/ui/controls/GenericCheckBox';
import { Icon } from '@/ui/Icon';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { Avatar } from '../Avatar';

export const CONTACT_PICKER_CELL_HEIGHT = 64;

export const ContactPickerCell = (props: ComponentProps<typeof PressableRow>) => (
  <PressableRow style={styles.cell} {...props} />
);

export function ContactPickerCellHeader({ children }: { children: string }) {
  const { section } = useTheme().colors.list;
  return (
    <Text
      weight="bold"
      size={18}
      color={section}
      role="heading"
      aria-level={2}
      style={styles.header}
    >
      {children}
    </Text>
  );
}

const Strong = ({ children }: { children: ReactNode }) => <Text weight="bold">{children}</Text>;

type IncludeAnonymousProps = { query: string; onPress: () => void };

export function ContactPickerIncludeAnonymousCell({ query, onPress }: IncludeAnonymousProps) {
  const { background, foreground } = useTheme().colors.action.secondary;
  return (
    <ContactPickerCell onPress={onPress}>
      <View style={[styles.plus, { backgroundColor: background }]}>
        <Icon name="add" size={20} color={foreground} />
      </View>
      <Text numberOfLines={1} style={styles.text}>
        <MarkedText
          textKey="signed_in.contact_picker.add_anonymous"
          tags={{ strong: Strong }}
          values={{ anonymous: truncateNickname(query) }}
        />
      </Text>
    </ContactPickerCell>
  );
}

type IncludeMyselfProps = { isPicked: boolean; onPress: () => void };

export function ContactPickerIncludeMyselfCell({ isPicked, onPress }: IncludeMyselfProps) {
  const { t } = useTranslation();
  const avatar = useAppSelector(({ user }) => user.avatar);
  const label = t('signed_in.contact_picker.include_myself');
  return (
    <ContactPickerCell role="checkbox" aria-label={label} aria-checked={isPicked} onPress={onPress}>
      <Avatar size={40} avatar={avatar} showYou />
      <Text numberOfLines={1} style={[styles.text, styles.beforeCheckBox]}>
        {label}
      </Text>
      <GenericCheckBox isSelected={isPicked} />
    </ContactPickerCell>
  );
}

const styles = StyleSheet.create({
  cell: { minHeight: CONTACT_PICKER_CELL_HEIGHT, gap: 16, paddingVertical: 8 },
  header: { minHeight: 51, paddingTop: 22, paddingHorizontal: 16 },
  plus: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  text: { flex: 1 },
  beforeCheckBox: { marginEnd: 36 },
});
