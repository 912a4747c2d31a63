/**
 * How a test changes a message that the server sends: `drop` suppresses it, `data` is merged into the data of
 * its platform reply, `json` replaces that reply, and any other entry replaces the field of that name.
 */
export type Override = 'drop' | { data?: object; json?: string; [field: string]: unknown };

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

export function applyOverride(fields: object, { data, json, ...others }: Exclude<Override, 'drop'>): object {
  const overrideReply = (reply: unknown) => {
    if (json !== undefined) return json;
    return isObject(reply) && data
      ? { ...reply, data: Array.isArray(data) ? data : { ...Object(reply.data), ...data } }
      : reply;
  };
  const result: Record<string, unknown> = { ...fields };
  if ('jsonResp' in result) result.jsonResp = overrideReply(result.jsonResp);
  const settlement = result.norvikSettleGameData;
  if (isObject(settlement)) result.norvikSettleGameData = { jsonResp: overrideReply(settlement.jsonResp) };
  return { ...result, ...others };
}
