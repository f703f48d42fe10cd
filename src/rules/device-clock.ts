let read = () => false;

/** Start-up names the source: rules themselves know no device. */
export function setUses24HourClock(source: () => boolean) {
  read = source;
}

/** Whether the device shows times with a 24-hour clock; asked anew each time, since it is a setting. */
export function uses24HourClock(): boolean {
  return read();
}
