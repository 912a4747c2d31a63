// Spare: times as texts.

const two = (n: number) => String(n).padStart(2, '0');

/** Local date and time of a Unix time in seconds. */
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

/** Seconds as "mm:ss"; there are no hours. */
export function secondConvert(seconds: number): string {
  return `${two(Math.trunc(seconds / 60))}:${two(seconds % 60)}`;
}
