/** Returns the current time as a Unix timestamp. */
export class DateHelper {
  static GetTimestampMillionSecond(): number {
    return Date.now();
  }

  static GetTimestampSecond(): number {
    return DateHelper.GetTimestampMillionSecond() / 1000;
  }
}
