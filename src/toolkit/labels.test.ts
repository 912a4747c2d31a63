import { beforeEach, expect, test } from 'vitest';
import { add, child, emptyScene } from '../../tests/nodes';
import { Label } from '../engine';
import { run } from '../engine/drive';
import { ActiveWith, FormatText } from '.';
import { secondConvert, TimeStampFormat } from './spare/time';

beforeEach(emptyScene);

test('replaces placeholders, shows a node with another one and formats times', async () => {
  const money = add(child('Money'), Label, { text: '-{0} {0}' });
  const format = money.node.add(FormatText);
  format.setString(0, '1.50元');
  format.setString(0, '$& 2.00元');
  expect(money.text).toBe('-$& 2.00元 {0}');

  const [targetNode, operateNode] = [child('Target'), child('Operated')];
  const follow = add(child('Follow'), ActiveWith, { targetNode, operateNode, isInverse: true });
  await run(0.05);
  expect(operateNode.active).toBe(false);
  follow.isInverse = false;
  await run(0.05);
  expect(operateNode.active).toBe(true);

  expect([0, 9, 61, 3600, 6000].map(secondConvert)).toEqual(['00:00', '00:09', '01:01', '60:00', '100:00']);
  const time = new Date(2023, 2, 5, 7, 8, 9).getTime() / 1000;
  expect(TimeStampFormat(time)).toBe('2023-03-05');
  expect(TimeStampFormat(time, 'yyyy/M/d HH:mm:ss H:m:s MMM yy h')).toBe('2023/3/5 07:08:09 7:8:9 033 yy h');
});
