/*
 * Plays a rotation step twice on one node, letting its half second run out each time.
 */
import { expect, test } from 'vitest';
import { add, child, emptyScene } from '../../../tests/nodes';
import { run } from '../../engine/drive';
import { AngleAnimView } from './angle';

test('turns a node by 90 degrees each time it plays', async () => {
  await emptyScene();
  const body = child('Body');
  const turn = add(child('Steps'), AngleAnimView, { animNode: body });
  // `toAngle` is an absolute angle, so the second pass starts and ends at 90.
  for (let pass = 0; pass < 2; pass++) {
    turn.Play();
    await run(0.55);
    expect(body.angle).toBe(90);
  }
});
