/** The wall clock. */
export class DateHelper {
  static GetTimestampMillionSecond(): number {
    return Date.now();
  }

  static GetTimestampSecond(): number {
    return DateHelper.GetTimestampMillionSecond() / 1000;
  }
}
