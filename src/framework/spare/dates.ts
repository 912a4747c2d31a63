// Unused: returns the date and time of the device. `clock.now()` measures durations instead, because players
// may change the time of the device.

export class DateHelper {
  static GetTimestampMillionSecond(): number {
    return Date.now();
  }

  static GetTimestampSecond(): number {
    return DateHelper.GetTimestampMillionSecond() / 1000;
  }
}
