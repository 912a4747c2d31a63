/*
 * Checks that a test can alter, drop or cut off the server's replies. A socket in memory is
 * connected to the core, and its events are collected in a list that the test compares. Fake
 * timers make this work without waiting: events arrive only when the timers are run, after
 * connecting and after each request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proto } from '../src/protocol';
import { memorySocketFor } from '../tests/memorySocket';
import { createCore } from './core';
import { framed, text, unframe } from './frames';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A socket that notes all its events; replies as what their JSON says. */
function listen(core: ReturnType<typeof createCore>) {
  const heard: unknown[] = [];
  const socket = new (memorySocketFor(core))('ws://game:8086/plexo');
  socket.onopen = () => heard.push('open');
  socket.onerror = () => heard.push('error');
  socket.onclose = event => heard.push('code' in event && event.code);
  socket.onmessage = event => {
    const found = 'data' in event && event.data instanceof ArrayBuffer && unframe(new Uint8Array(event.data));
    const reply = text(proto.AckUserConfig.decode(found ? found.body : new Uint8Array()).jsonResp);
    heard.push(reply.startsWith('{') ? JSON.parse(reply).data : reply);
  };
  vi.runAllTimers();
  const ask = () => {
    socket.send(framed(proto.ReqUserConfig.code, new Uint8Array()));
    vi.runAllTimers();
  };
  return { heard, socket, ask };
}

test('a test decides what its page hears', () => {
  const core = createCore();
  const { heard, ask } = listen(core);
  core.answer(proto.AckUserConfig, 'drop');
  core.answer(proto.AckUserConfig, { data: { extra: 1 } }, 2);
  core.answer(proto.AckUserConfig, { json: 'broken' });
  for (let i = 0; i < 5; i++) ask();
  // The first request gets no reply, the next two get the merged data, the fourth gets the broken
  // text, and the fifth is back to normal.
  expect(heard).toEqual(['open', { extra: 1 }, { extra: 1 }, 'broken', {}]);
  expect(core.frames).toHaveLength(5);

  core.cut(proto.AckUserConfig, 2);
  ask();
  ask();
  ask();
  // Skips the five entries checked above. Two more replies arrive before the connection closes
  // with 1006.
  expect(heard.slice(5)).toEqual([{}, {}, 1006]);
  core.offline(true);
  expect(listen(core).heard).toEqual(['error', 1006]);
  core.offline(false);
  expect(listen(core).heard).toEqual(['open']);
});
