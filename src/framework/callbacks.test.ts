import { expect, test } from 'vitest';
import { Action } from './callbacks';

/** Registers A, B and C, where B also runs `act`, and returns which callbacks two invocations call. */
function invokeTwice(act: (list: Action, calls: Record<string, () => void>) => void): string[] {
  const list = new Action();
  let called = '';
  const calls: Record<string, () => void> = {};
  for (const name of 'ABCD') {
    calls[name] = () => {
      called += name;
    };
  }
  const { A, B, C } = calls;
  calls.B = () => {
    B!();
    act(list, calls);
  };
  for (const call of [A, calls.B, C]) list.Add(call!);
  return [0, 1].map(() => {
    called = '';
    list.Invoke();
    return called;
  });
}

test.each<[string, Parameters<typeof invokeTwice>[0], string[]]>([
  ['changes nothing', () => {}, ['ABC', 'ABC']],
  ['removes itself', (list, { B }) => list.Remove(B!), ['ABC', 'AC']],
  ['removes an earlier one', (list, { A }) => list.Remove(A!), ['ABC', 'BC']],
  ['removes the next one', (list, { C }) => list.Remove(C!), ['AB', 'AB']],
  ['adds another', (list, { D }) => list.Add(D!), ['ABCD', 'ABCDD']],
  ['adds another for a single call', (list, { D }) => list.Once(D!), ['ABCD', 'ABCD']],
  [
    'removes itself and invokes the list again',
    (list, { B }) => {
      if (list.Remove(B!)) list.Invoke();
    },
    ['ABACC', 'AC'],
  ],
])('a callback that %s', (_, act, expected) => {
  expect(invokeTwice(act)).toEqual(expected);
});

test('a callback added twice with `Once` is called twice', () => {
  const list = new Action();
  let count = 0;
  const call = () => count++;
  list.Once(call);
  list.Once(call);
  list.Invoke();
  list.Invoke();
  expect(count).toBe(2);
  expect(list.Remove(call)).toBe(false);
});
