// Spare: the wall clock. It jumps when the player sets it, so durations are measured with `clock.now()` instead.

export class DateHelper {
  static GetTimestampMillionSecond(): number {
    return Date.now();
  }

  static GetTimestampSecond(): number {
    return DateHelper.GetTimestampMillionSecond() / 1000;
  }
}
