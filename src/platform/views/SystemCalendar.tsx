import DateTimePicker from '@react-native-community/datetimepicker';
import { Platform, StyleSheet } from 'react-native';
import type { SystemCalendarComponent, SystemCalendarProps } from './SystemCalendar.web';

const InlinePicker = ({ onSelect, ...props }: SystemCalendarProps) => (
  <DateTimePicker
    mode="date"
    display="inline"
    onValueChange={(_event, date) => onSelect(date)}
    style={styles.picker}
    {...props}
  />
);

export const SystemCalendar: SystemCalendarComponent =
  Platform.OS === 'ios' ? InlinePicker : undefined;

const styles = StyleSheet.create({
  picker: { alignSelf: 'center' },
});
