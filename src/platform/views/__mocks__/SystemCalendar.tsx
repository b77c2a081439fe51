export const SystemCalendar = undefined;
