let read = () => false;

/** Set at start-up, since rules have no access to the device. A function, since the setting can change. */
export function setUses24HourClock(source: () => boolean) {
  read = source;
}

export function uses24HourClock(): boolean {
  return read();
}
