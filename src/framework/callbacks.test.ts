import { expect, test } from 'vitest';
import { Action } from './callbacks';

/** Adds A, B, C; B does `act` when it is called. Gives what two walks call. */
function walks(act: (list: Action, calls: Record<string, () => void>) => void): string[] {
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

test.each<[string, Parameters<typeof walks>[0], string[]]>([
  ['changes nothing', () => {}, ['ABC', 'ABC']],
  ['removes itself', (list, { B }) => list.Remove(B!), ['ABC', 'AC']],
  ['removes one called before', (list, { A }) => list.Remove(A!), ['ABC', 'BC']],
  ['removes the next', (list, { C }) => list.Remove(C!), ['AB', 'AB']],
  ['adds one', (list, { D }) => list.Add(D!), ['ABCD', 'ABCDD']],
  ['adds one for a single call', (list, { D }) => list.Once(D!), ['ABCD', 'ABCD']],
  [
    'starts a walk in which it removes itself',
    (list, { B }) => {
      if (list.Remove(B!)) list.Invoke();
    },
    ['ABACC', 'AC'],
  ],
])('a callback that %s', (_, act, expected) => {
  expect(walks(act)).toEqual(expected);
});

test('a single call is one per entry', () => {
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
