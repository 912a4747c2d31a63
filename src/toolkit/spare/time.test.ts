/*
 * Checks the duration and date formatters against fixed values, including minutes beyond 59 and
 * unpadded date parts.
 */
import { expect, test } from 'vitest';
import { secondConvert, TimeStampFormat } from './time';

test('durations are formatted as minutes and seconds', () => {
  expect([0, 9, 61, 3600, 6000].map(secondConvert)).toEqual(['00:00', '00:09', '01:01', '60:00', '100:00']);
});

test('dates are formatted with a pattern', () => {
  // Months count from 0, so 2 is March. Local time goes in and comes out, so the time zone does
  // not matter.
  const time = new Date(2023, 2, 5, 7, 8, 9).getTime() / 1000;
  expect(TimeStampFormat(time)).toBe('2023-03-05');
  // "MMM" is matched as "MM" and then "M", which gives "03" and "3".
  expect(TimeStampFormat(time, 'yyyy/M/d HH:mm:ss H:m:s MMM yy h')).toBe('2023/3/5 07:08:09 7:8:9 033 yy h');
});
