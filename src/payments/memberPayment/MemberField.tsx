import { StyleSheet, View } from 'react-native';
import { tId } from '@/api/configuration';
import type { ListMember } from '@/api/records/members';
import { truncateNickname } from '@/api/truncateNickname';
import { Avatar } from '@/members/parts/Avatar';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type MemberFieldProps = {
  label: string;
  member: ListMember;
  disabled: boolean;
  onPress: () => void;
};

export function MemberField({ label, member, disabled, onPress }: MemberFieldProps) {
  const { field } = useTheme().colors;
  const name = truncateNickname(member.nickname);
  return (
    <View style={styles.column}>
      <Text size={14} color="secondary" aria-hidden>
        {label}
      </Text>
      <PressableOpacity
        aria-label={`${label}: ${name}`}
        testID={tId('transaction-member-dropdown')}
        hitSlop={HIT_SLOP}
        disabled={disabled}
        onPress={onPress}
        style={[styles.field, { backgroundColor: field.normal.background }]}
      >
        <Avatar avatar={member.avatar} size={24} />
        <Text
          color={disabled ? field.disabled : field.normal}
          numberOfLines={1}
          style={styles.name}
        >
          {name}
        </Text>
        {!disabled && <Icon name="chevronDown" size={18} color={field.disabled.foreground} />}
      </PressableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 6 },
  field: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderRadius: 10,
  },
  name: { flex: 1 },
});
