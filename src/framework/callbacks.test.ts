import { expect, test } from 'vitest';
import { Action } from './callbacks';

/**
 * Creates a list of the callbacks A, B and C, and invokes the list twice. Callback B also runs `act`, which
 * can change the list. Returns the names of the callbacks that ran, separately for each invocation.
 */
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
  ['does not change the list', () => {}, ['ABC', 'ABC']],
  ['removes itself', (list, { B }) => list.Remove(B!), ['ABC', 'AC']],
  ['removes callback A', (list, { A }) => list.Remove(A!), ['ABC', 'BC']],
  ['removes callback C', (list, { C }) => list.Remove(C!), ['AB', 'AB']],
  ['adds callback D', (list, { D }) => list.Add(D!), ['ABCD', 'ABCDD']],
  ['adds callback D for a single call', (list, { D }) => list.Once(D!), ['ABCD', 'ABCD']],
  [
    'removes itself and invokes the list again',
    (list, { B }) => {
      if (list.Remove(B!)) list.Invoke();
    },
    ['ABACC', 'AC'],
  ],
])('`Invoke` calls the right callbacks if callback B %s', (_, act, expected) => {
  expect(invokeTwice(act)).toEqual(expected);
});

test('a callback that is added twice with `Once` is called exactly twice', () => {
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
