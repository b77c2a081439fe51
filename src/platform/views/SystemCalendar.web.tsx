import type { ComponentType } from 'react';

export type SystemCalendarProps = {
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  accentColor: string;
  themeVariant: 'light' | 'dark';
  onSelect: (date: Date) => void;
};

/** The system's inline calendar. Only iOS has one. */
export type SystemCalendarComponent = ComponentType<SystemCalendarProps> | undefined;

export const SystemCalendar: SystemCalendarComponent = undefined;
