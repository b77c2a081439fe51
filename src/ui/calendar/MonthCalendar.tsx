/*
 * Draws a month as a grid of day buttons, with arrows to the months beside it. Its only state is
 * the cursor: a day, and whether that day should take the focus. The shown month, the grid and the
 * Tab stop are worked out from it on each render. The month buttons and arrow keys move the cursor
 * without selecting anything, while pressing a day moves it and also reports the date. The
 * selection belongs to the caller and comes back as currentDate.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { arrowKeyProps, tabStopProps } from '@/platform/input/useArrowKeys';
import { useLocale } from '@/state/useLocale';
import { useToday } from '@/state/useToday';
import { Icon } from '../Icon';
import { PressableOpacity } from '../PressableOpacity';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { useDirectionSign } from '../window/useDirectionSign';
import {
  calendarNames,
  DAYS_IN_WEEK,
  daysAround,
  daysLater,
  isSameMonth,
  monthsLater,
} from './calendarDays';

/** All dates are texts like "2024-03-01". */
export type CalendarProps = {
  /**
   * Sets the cursor on the first render only. A later change moves the selection mark but not the
   * shown month. Without it the calendar opens on today with no day selected.
   */
  currentDate?: string;
  /**
   * Both limits are inclusive, and this one must not be later than maximumDate.
   */
  minimumDate?: string;
  maximumDate?: string;
  onDateSelect: (date: string) => void;
};

/** One month at a time, named in the device's language. */
export function MonthCalendar({
  currentDate,
  // The six weeks of a month reach into the year before or after it, which needs four digits, too.
  minimumDate = '0001-01-01',
  maximumDate = '9998-12-31',
  onDateSelect,
}: CalendarProps) {
  const { t } = useTranslation();
  const today = useToday();
  const direction = useDirectionSign();
  const names = calendarNames(useLocale().locale);
  // The cursor decides which month is shown and is the only day that the Tab key stops at.
  const [cursor, setCursor] = useState({ day: currentDate ?? today, hasFocus: false });

  // Returns the day itself or the nearest limit: with a minimum of "2024-03-10", "2024-03-09"
  // becomes "2024-03-10". Comparing texts gives the order of the dates only because the year comes
  // first and every part is padded with zeros.
  const allowed = (day: string) =>
    day < minimumDate ? minimumDate : day > maximumDate ? maximumDate : day;
  // The state may hold a day outside the limits, so everything below uses this one. Moves start
  // from it too, so pressing a key repeatedly at a limit does not add up.
  const cursorDay = allowed(cursor.day);
  const days = daysAround(cursorDay);

  const monthButton = (step: number) => {
    // The button is disabled if no day of the target month is allowed. With a maximum of 10 April,
    // a step to 15 April is pulled back to 10 April, which is still in that month, so it works.
    // With a maximum of 20 March it is pulled back into March, so it is disabled.
    const day = monthsLater(cursorDay, step);
    return (
      <MonthButton
        icon={step < 0 ? 'chevronLeft' : 'chevronRight'}
        label={names.month(day)}
        disabled={!isSameMonth(allowed(day), day)}
        onPress={() => setCursor({ day, hasFocus: false })}
      />
    );
  };

  // The direction sign makes the right key follow the layout, where a mirrored row has earlier
  // days on the right. Down counts in weeks: one step from 10 March gives 17 March.
  const moveCursor = (right: number, down: number) =>
    setCursor({
      day: daysLater(cursorDay, right * direction + down * DAYS_IN_WEEK),
      hasFocus: true,
    });

  return (
    <View>
      <View style={styles.header}>
        {monthButton(-1)}
        <Text weight="bold" role="heading" aria-live="polite" centered style={styles.month}>
          {names.month(cursorDay)}
        </Text>
        {monthButton(1)}
      </View>
      <View aria-hidden style={styles.grid}>
        {days.slice(0, DAYS_IN_WEEK).map((day) => (
          <Text
            key={day}
            size={13}
            color="secondary"
            centered
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.column, styles.weekday]}
          >
            {names.weekday(day)}
          </Text>
        ))}
      </View>
      <View
        role="radiogroup"
        aria-label={names.month(cursorDay)}
        style={styles.grid}
        {...arrowKeyProps(moveCursor)}
      >
        {days.map((day) => (
          <Day
            key={day}
            number={Number(day.slice(8))}
            label={day === today ? `${t('general.today')}, ${names.day(day)}` : names.day(day)}
            isToday={day === today}
            isSelected={day === currentDate}
            isDimmed={!isSameMonth(day, cursorDay)}
            isCursor={day === cursorDay}
            takesFocus={day === cursorDay && cursor.hasFocus}
            disabled={allowed(day) !== day}
            onPress={() => {
              // Moving the cursor along brings a neighbouring month into view when one of its
              // dimmed days is pressed.
              setCursor({ day, hasFocus: false });
              onDateSelect(day);
            }}
          />
        ))}
      </View>
    </View>
  );
}

type MonthButtonProps = {
  icon: 'chevronLeft' | 'chevronRight';
  label: string;
  disabled: boolean;
  onPress: () => void;
};

function MonthButton({ icon, label, disabled, onPress }: MonthButtonProps) {
  const { highlight } = useTheme().colors.label;
  return (
    <PressableOpacity
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.column, styles.cell, disabled && styles.dimmed]}
    >
      <Icon name={icon} size={22} color={highlight.foreground} />
    </PressableOpacity>
  );
}

type DayProps = {
  /**
   * Comes from the last two characters of the date, so "2024-03-01" shows 1 without the zero.
   */
  number: number;
  label: string;
  isToday: boolean;
  isSelected: boolean;
  /**
   * Marks a day of a neighbouring month. It looks like a disabled day but can still be pressed.
   */
  isDimmed: boolean;
  isCursor: boolean;
  /**
   * Set only after an arrow key moved the cursor here, so that opening the calendar or changing
   * the month does not pull the focus into the grid.
   */
  takesFocus: boolean;
  disabled: boolean;
  onPress: () => void;
};

function Day({
  number,
  label,
  isToday,
  isSelected,
  isDimmed,
  isCursor,
  takesFocus,
  disabled,
  onPress,
}: DayProps) {
  // One theme entry gives the circle its background and the number its foreground, so the two stay
  // matched.
  const { selected } = useTheme().colors.checkbox;
  const button = useRef<View>(null);
  // Focuses the day once, when the keys reach it, and not again on later renders. A day that first
  // appears with a change of month gets the focus as it mounts.
  useEffect(() => {
    if (takesFocus) button.current?.focus();
  }, [takesFocus]);

  return (
    <PressableOpacity
      ref={button}
      role="radio"
      aria-label={label}
      aria-checked={isSelected}
      {...tabStopProps(isCursor)}
      disabled={disabled}
      onPress={onPress}
      style={[styles.column, styles.cell, (isDimmed || disabled) && styles.dimmed]}
    >
      <View style={[styles.circle, isSelected && { backgroundColor: selected.background }]}>
        <Text
          weight={isSelected || isToday ? 'bold' : 'medium'}
          color={isSelected ? selected : isToday ? 'highlight' : 'primary'}
        >
          {String(number)}
        </Text>
      </View>
    </PressableOpacity>
  );
}

/**
 * The month buttons share the column width of the days, so they stand above the first and last
 * columns.
 */
const styles = StyleSheet.create({
  weekday: { paddingHorizontal: 2 },
  header: { flexDirection: 'row', alignItems: 'center' },
  month: { flex: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 8 },
  // A little under a seventh, so that rounding never wraps the last column.
  column: { width: '14.28%' },
  cell: { height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  circle: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    overflow: 'hidden',
  },
  dimmed: { opacity: 0.35 },
});
