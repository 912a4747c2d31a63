/*
 * Sends identity checks as a logged-in player and then looks at the stored request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { logIn, utf8 } from '../tests/protocolPlayer';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the server checks the form of a real name and ID number, and does not keep them', () => {
  const { core, player } = logIn();
  const check = (name: string, id_number: string) =>
    player.ask(proto.ReqVerifyIdentity, { name: utf8(name), id_number: utf8(id_number) }).code;
  // Has 18 characters, and the length is all that the server checks.
  const number = '11010119900307123X';
  expect([check('', number), check('王芳', '1'), check('王芳', number)]).toEqual([1, 1, 0]);
  const empty = new Uint8Array();
  // The last stored frame is the accepted request, so success empties the fields too.
  expect(core.frames.at(-1)?.message).toMatchObject({ name: empty, id_number: empty });
});
