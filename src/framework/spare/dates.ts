// Unused: returns the device's time as a timestamp. The game measures durations with `clock.now()` instead,
// because players may change the device's time.

export class DateHelper {
  static GetTimestampMillionSecond(): number {
    return Date.now();
  }

  static GetTimestampSecond(): number {
    return DateHelper.GetTimestampMillionSecond() / 1000;
  }
}
