export type Weekday = 'sunday' | 'monday' | 'tuesday' | 'wednesday' | 'thursday' | 'friday' | 'saturday';

/** Times are texts such as "09:00". */
export type ScheduleItem = {
  days: Partial<Record<Weekday, boolean>>;
  hours: { from: string; to: string };
};

export type SchedulePart = {
  items?: ScheduleItem[] | null;
  /** Days closed every year: "12-25". */
  closedDays?: string[] | null;
};

export type Schedule = {
  /** On a resource: it has its own hours. */
  enabled?: boolean;
  default?: SchedulePart;
  public?: SchedulePart & { enabled?: boolean };
};
