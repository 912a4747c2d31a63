// Unused: formats dates and times.

const two = (n: number) => String(n).padStart(2, '0');

/** Formats a Unix time in seconds as a local date and time. */
export function TimeStampFormat(time: number, format?: string): string {
  const date = new Date(time * 1000);
  const parts: Record<string, number> = {
    M: date.getMonth() + 1,
    d: date.getDate(),
    H: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
  };
  return (format || 'yyyy-MM-dd').replace(/yyyy|MM?|dd?|HH?|ss?|mm?/g, token => {
    const value = parts[token.charAt(0)] ?? date.getFullYear();
    return token.length === 2 ? two(value) : String(value);
  });
}

/** Formats a duration in seconds as "mm:ss". An hour becomes "60:00". */
export function secondConvert(seconds: number): string {
  return `${two(Math.trunc(seconds / 60))}:${two(seconds % 60)}`;
}
