import { dateToShortIsoString, shortIsoStringToDate } from '@/api/dates';
import { SystemCalendar } from '@/platform/views/SystemCalendar';
import { useToday } from '@/state/useToday';
import { useTheme } from '../theme/useTheme';
import { type CalendarProps, MonthCalendar } from './MonthCalendar';

const toDate = (day?: string) => (day ? shortIsoStringToDate(day) : undefined);

/** An inline calendar: the system's where there is one, else ours. */
export function SelectDate(props: CalendarProps) {
  const { mode, colors } = useTheme();
  const today = useToday();

  if (!SystemCalendar) return <MonthCalendar {...props} />;
  return (
    <SystemCalendar
      value={shortIsoStringToDate(props.currentDate ?? today)}
      minimumDate={toDate(props.minimumDate)}
      maximumDate={toDate(props.maximumDate)}
      accentColor={colors.container.highlight.background}
      themeVariant={mode}
      onSelect={(date) => props.onDateSelect(dateToShortIsoString(date))}
    />
  );
}
