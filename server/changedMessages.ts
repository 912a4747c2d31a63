/**
 * How a test wants a message to differ: not sent at all, `data` merged into its platform reply, `json` in
 * place of that reply, anything else in place of the field of that name.
 */
export type Change = 'drop' | { data?: object; json?: string; [field: string]: unknown };

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

export function changed(fields: object, { data, json, ...others }: Exclude<Change, 'drop'>): object {
  const reply = (given: unknown) => {
    if (json !== undefined) return json;
    return isObject(given) && data
      ? { ...given, data: Array.isArray(data) ? data : { ...Object(given.data), ...data } }
      : given;
  };
  const result: Record<string, unknown> = { ...fields };
  if ('jsonResp' in result) result.jsonResp = reply(result.jsonResp);
  const settlement = result.norvikSettleGameData;
  if (isObject(settlement)) result.norvikSettleGameData = { jsonResp: reply(settlement.jsonResp) };
  return { ...result, ...others };
}
