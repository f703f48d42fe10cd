import { lazy, Suspense, useState, type ReactNode } from 'react';

import type { DateObject } from '#/rules/dates';

export type DateDialogInputs = {
  date: DateObject;
  minimumDate?: DateObject;
  maximumDate?: DateObject;
  onChange?: (date: DateObject) => void;
};

export type DayTime = { hours: number; minutes: number };

export type TimeDialogInputs = {
  time: DayTime;
  isHour12: boolean;
  /** The clock's hand stops at `firstMinute` and then every so many minutes. Typed minutes are free. */
  minuteInterval?: number;
  firstMinute?: number;
  onChange?: (time: DayTime) => void;
};

export function DateDialogAnchor({ children, ...dialog }: DateDialogInputs & AnchorInputs) {
  return <Anchor renderWindow={(close) => <DateWindow {...dialog} onClose={close} />}>{children}</Anchor>;
}

export function TimeDialogAnchor({ children, ...dialog }: TimeDialogInputs & AnchorInputs) {
  return <Anchor renderWindow={(close) => <TimeWindow {...dialog} onClose={close} />}>{children}</Anchor>;
}

type AnchorInputs = { children: (open: () => void) => ReactNode };

function Anchor({
  children,
  renderWindow,
}: AnchorInputs & { renderWindow: (close: () => void) => ReactNode }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      {children(() => setIsOpen(true))}
      {isOpen ? <Suspense fallback={null}>{renderWindow(() => setIsOpen(false))}</Suspense> : null}
    </>
  );
}

const DateWindow = lazy(() => import('./date-window'));
const TimeWindow = lazy(() => import('./time-window'));
