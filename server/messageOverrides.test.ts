/*
 * Checks how tests can change, drop or cut what the server sends, as seen by a client on an
 * in-memory socket. `connect` collects the client's events in one list, so the order of replies
 * and closures can be compared directly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { memorySocketFor } from '../tests/memorySocket';
import { createCore } from './core';
import { frame, text, unframe } from './frames';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Opens a socket and records its events. Replies are parsed as JSON if possible. */
function connect(core: ReturnType<typeof createCore>) {
  const events: unknown[] = [];
  const socket = new (memorySocketFor(core))('ws://game:8086/plexo');
  socket.onopen = () => events.push('open');
  socket.onerror = () => events.push('error');
  socket.onclose = event => events.push('code' in event && event.code);
  socket.onmessage = event => {
    const message =
      'data' in event && event.data instanceof ArrayBuffer && unframe(new Uint8Array(event.data));
    const reply = text(proto.AckUserConfig.decode(message ? message.body : new Uint8Array()).jsonResp);
    events.push(reply.startsWith('{') ? JSON.parse(reply).data : reply);
  };
  // Lets the connection open or fail before the caller looks at the events.
  vi.runAllTimers();
  const request = () => {
    socket.send(frame(proto.ReqUserConfig.code, new Uint8Array()));
    vi.runAllTimers();
  };
  return { events, request };
}

test('tests can override replies and cut connections', () => {
  const core = createCore();
  const { events, request } = connect(core);
  // Overrides for the same message queue up: one dropped reply, two with `extra`, one broken, and
  // then the normal reply. Five requests therefore give four replies.
  core.answer(proto.AckUserConfig, 'drop');
  core.answer(proto.AckUserConfig, { data: { extra: 1 } }, 2);
  core.answer(proto.AckUserConfig, { json: 'broken' });
  for (let i = 0; i < 5; i++) request();
  expect(events).toEqual(['open', { extra: 1 }, { extra: 1 }, 'broken', {}]);
  // The request with the dropped reply is recorded too.
  expect(core.frames).toHaveLength(5);

  core.cut(proto.AckUserConfig, 2);
  for (let i = 0; i < 3; i++) request();
  // Two more replies arrive before the cut. Code 1006 means that the connection ended without a
  // closing handshake.
  expect(events.slice(5)).toEqual([{}, {}, 1006]);
  core.offline(true);
  expect(connect(core).events).toEqual(['error', 1006]);
  core.offline(false);
  expect(connect(core).events).toEqual(['open']);
});
