import { type LoginAck, type PlatformText, readReply, textOf } from '../connection';

/** Reads a login reply. The result only contains a `login` if the platform has accepted the player. */
export function readLogin(answer: LoginAck) {
  const { code, message, data } = readReply<{ user_id?: PlatformText; token?: PlatformText }>(answer) ?? {};
  const login = { user_id: textOf(data?.user_id), token: textOf(data?.token) };
  return { code, message, login: code === 0 && login.user_id && login.token ? login : undefined };
}
