let read = () => false;

/** Set at start-up, since rules have no access to the device. */
export function setUses24HourClock(source: () => boolean) {
  read = source;
}

/** Whether the device uses a 24-hour clock; read each time, since the setting can change. */
export function uses24HourClock(): boolean {
  return read();
}
