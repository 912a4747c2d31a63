/*
 * Checks the three stages of rich text: tags become styled runs, runs are wrapped into lines, and
 * a tap on a line is traced back to a link. The first tests need no scene and read `layout`
 * through `lines`; the last one boots a scene, because links are followed through touch events.
 */
import { expect, test } from 'vitest';
import { Component, part, prefab, RichText, SceneNode } from '.';
import { boot, tap } from './drive';

/**
 * Writes each piece as text|size|color|link and joins the pieces of a line with ' + '. Empty
 * pieces are dropped, so the expected values don't depend on them.
 */
function lines(text: string, wrap = 0): string[] {
  const rich = new SceneNode().add(RichText);
  rich.fontSize = 10;
  rich.wrap = wrap;
  rich.text = text;
  return rich.layout.lines.map(({ parts }) =>
    parts
      .filter(({ text }) => text)
      .map(({ run, text }) => `${text}|${run.font.size}|${run.color}|${run.link ?? ''}`)
      .join(' + '),
  );
}

const plain = (...texts: string[]) => texts.map(text => `${text}|10|rgba(255,255,255,1)|`);

test.each([
  [
    'a<color=#bd7e5c><size=30>b</size>c</color>',
    ['a|10|rgba(255,255,255,1)| + b|30|#bd7e5c| + c|10|#bd7e5c|'],
  ],
  ['<link=open>a</link>b', ['a|10|rgba(255,255,255,1)|open + b|10|rgba(255,255,255,1)|']],
  ['满3<5元<br/>可提现<b>', plain('满3<5元', '可提现<b>')],
  ['</size>a</color>', plain('a')],
])('the tags in %s are applied', (text, expected) => {
  expect(lines(text)).toEqual(expected);
});

test('lines wrap between Chinese characters, but not inside words or before closing punctuation', () => {
  // Four characters of size 10 would fill the width of 40, but then the comma would start the next
  // line. So 四 moves down with it.
  expect(lines('一二三四，五六', 40)).toEqual(plain('一二三', '四，五六'));
  expect(lines('一二 word《三四》', 40)).toEqual(plain('一二 ', 'word《三', '四》'));
  // A word that is wider than a whole line is the exception and is split where the width runs out.
  expect(lines('abcdefghijkl', 40)).toEqual(plain('abcdefgh', 'ijkl'));
});

test('a link can call only the methods that are listed in `links`', async () => {
  const called: string[] = [];
  class Links extends Component {
    open(): void {
      called.push('open');
    }
    secret(): void {
      called.push('secret');
    }
  }
  const text = '一二<link=open>三四</link><br/><link=secret>五六</link>';
  const rich = part(RichText, { text, fontSize: 20, lineHeight: 30, links: ['open'] });
  await boot(
    { main: prefab({ children: [{ name: 'Text', pos: [500, 500], with: [part(Links), rich] }] }) },
    'main',
  );
  // The text is 80 units wide and 60 high. Its centre is the node's position, and both lines are centred.
  tap('Text', { x: -30, y: 15 });
  // x -30 is 10 units from the left edge, on 一, which is outside the link.
  expect(called).toEqual([]);
  tap('Text', { x: 10, y: 15 });
  // This hits 五六, whose link names a method that exists but is not listed.
  tap('Text', { x: 0, y: -15 });
  expect(called).toEqual(['open']);
});
