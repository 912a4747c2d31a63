/** How a test changes a message that the server sends. With `drop`, the message is not sent. */
export type Override =
  | 'drop'
  | {
      /** Properties to change in the `data` of the JSON reply that the message contains. */
      data?: object;
      /** Sent instead of the whole JSON reply. Does not have to be valid JSON. */
      json?: string;
      /** Any other property replaces the message field of the same name. */
      [field: string]: unknown;
    };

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
