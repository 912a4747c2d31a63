// The page that engine.test.ts opens. It shows everything that the engine can draw.
import * as engine from '../../src/engine';
import * as engineDrive from '../../src/engine/drive';
import { mountStage } from '../../src/engine/mountStage';
import { audio } from '../../src/engine/sound';
import { moneyStyle } from '../../src/scenes/textStyles';

/**
 * The imports make this a module, so the new properties reach the built-in Window type only from
 * inside a global declaration.
 */
declare global {
  interface Window {
    engine: typeof engine;
    audio: typeof audio;
    /** Names of the web view's callbacks that have been called. */
    webViewCalls: string[];
    /** The values that `onOutage` has received. */
    outages: boolean[];
  }
}
// Both arrays must exist before the scene and the stage start, because the callbacks below push
// into them without a check.
Object.assign(window, { engine, audio, engineDrive, webViewCalls: [], outages: [] });

const { assets, Button, CanvasRoot, Component, EditBox, hex, KeepVisible, Label, MaskShape } = engine;
const { part, picture, prefab, ref, RichText, ScrollArea, Sprite, stage, TouchBlock, WebView } = engine;

const files = import.meta.glob<string>('./*.png', { eager: true, query: '?url', import: 'default' });
/**
 * The key has to equal the path that the glob yields. The exclamation mark only satisfies the
 * compiler, so a renamed image would leave this undefined.
 */
const address = files['./四色.png']!;

// All three names share one image file. Every picture() call below uses one of these names, so
// renaming an entry means changing those calls too.
assets.mount({
  'colours/四色': address,
  quarter: { atlas: address, frame: [0, 0, 40, 40], size: [100, 100] },
  frame: { atlas: address, frame: [0, 0, 80, 80], size: [80, 80], border: [60, 60, 20, 20] },
});

/**
 * Turns each callback of the web view into a word in window.webViewCalls, so that the order and
 * the number of calls can be read from outside the page.
 */
class WebViewRecorder extends Component {
  start(): void {
    // Requires a WebView on the same node, as on the node Web below.
    const view = this.node.get(WebView)!;
    view.onLoading = () => window.webViewCalls.push('loading');
    view.onError = () => window.webViewCalls.push('error');
    view.onCall = () => window.webViewCalls.push('call');
  }
}

// This is set on the class and not on one button, so it is shared state.
Button.pressedStyle = { drop: 8, scale: 0.96 };

const colours = part(Sprite, { picture: picture('colours/四色'), stretch: true });
/**
 * The constant assertion keeps the size a pair instead of a number array of any length. A node
 * that spreads this and gives its own list of parts replaces the list, so it has to name colours
 * again to keep it.
 */
const square = { size: [160, 160], with: [colours] } as const;
const small = { size: [80, 80], with: [colours] } as const;
/**
 * The calls below cover both directions: for 0.75 and -1, start plus range is -0.25, below zero,
 * while for 0 and 0.25 it is 0.25.
 */
const filled = (axis: 'x' | 'y', start: number, range: number) =>
  part(Sprite, { picture: picture('colours/四色'), stretch: true, fill: { axis, start, range } });

/**
 * Mostly two rows, at heights 800 and 600. The filled array holds one object 40 times, so those
 * round images lie exactly on top of each other and look like one.
 */
const pictures: engine.NodeData[] = [
  { ...square, pos: [-400, engine.top(160)] },
  { ...square, pos: [-200, 800], with: [filled('x', 0.75, -1)] },
  { ...square, pos: [0, 800], with: [filled('y', 0, 0.25)] },
  {
    ...square,
    pos: [200, 800],
    with: [part(Sprite, { picture: picture('colours/四色'), stretch: true, grey: true })],
  },
  { size: [180, 120], pos: [400, 800], with: [part(Sprite, { picture: picture('frame'), stretch: true })] },
  { pos: [-400, 600], with: [part(Sprite, { picture: picture('quarter'), color: hex('#808080') })] },
  // Each round image consists of many quads, so 40 of them do not fit into one draw call.
  ...Array<engine.NodeData>(40).fill({
    ...small,
    pos: [-240, 600],
    with: [part(Sprite, { picture: picture('colours/四色'), stretch: true, round: true })],
  }),
  { ...small, pos: [-160, 600], with: [part(MaskShape, { shape: 'ellipse' })], children: [small] },
  {
    ...square,
    pos: [0, 600],
    angle: 45,
    with: [part(Sprite, { picture: picture('colours/四色'), stretch: true, color: hex('#c08040') })],
  },
  { ...square, pos: [200, 600], with: [colours, part(Button)] },
  { ...square, pos: [400, 600], opacity: 128, children: [square] },
  { ...small, pos: [-400, -880], active: false, with: [colours, part(KeepVisible, { on: true })] },
];

/**
 * Nests a link in a colour and changes the size within the line. The text has to stay wider than
 * the wrap width of 700 used below, or no line break is shown.
 */
const rich =
  '我已阅读<color=#ed5d16><link=open>《用户协议》</link></color>，并<size=50>同意</size>，这一行很长，所以在这里换行。';

const texts: engine.NodeData[] = [
  {
    name: 'Label',
    pos: [-300, 450],
    with: [part(Label, { text: '抢地主 100', fontSize: 60, color: hex('#fff3dc') })],
  },
  {
    pos: [0, 450],
    with: [part(Label, { text: '出牌', fontSize: 60, outline: { color: hex('#7a3b12'), width: 4 } })],
  },
  { pos: [300, 450], with: [part(Label, { text: '88.88元', ...moneyStyle(90) })] },
  { pos: [0, 300], with: [part(RichText, { text: rich, wrap: 700, align: 'left' })] },
  {
    name: 'Edit',
    pos: [0, 170],
    size: [600, 90],
    with: [
      part(Sprite, { picture: picture('quarter'), stretch: true }),
      part(EditBox, { placeholder: '姓名' }),
    ],
  },
];

/**
 * A scroll area inside the content of another one. The reference is a full path from Canvas, so
 * renaming or moving any node on it means changing the path as well. The content is 600 high in an
 * area of 200, which leaves 400 to scroll.
 */
const inner: engine.NodeData = {
  name: 'Inner',
  pos: [0, -200],
  size: [300, 200],
  with: [part(ScrollArea, { content: ref('Canvas/Outer/Content/Inner/Content') })],
  children: [
    {
      name: 'Content',
      size: [300, 600],
      anchor: [0.5, 1],
      with: [part(Sprite, { picture: picture('colours/四色'), stretch: true, color: hex('#808080') })],
    },
  ],
};

// Web and Cover start inactive and share a position. Cover is half as wide and half as high, so it
// overlaps only the middle of Web and leaves a margin of 200 at the sides and 100 above and below.
stage.scenes({
  all: prefab({
    children: [
      {
        name: 'Canvas',
        with: [part(CanvasRoot)],
        children: [
          ...pictures,
          ...texts,
          {
            name: 'Outer',
            pos: [0, -150],
            size: [800, 400],
            with: [part(ScrollArea, { content: ref('Canvas/Outer/Content') })],
            children: [
              { name: 'Content', size: [800, 1000], anchor: [0.5, 1], with: [colours], children: [inner] },
            ],
          },
          {
            name: 'Web',
            active: false,
            pos: [0, -650],
            size: [800, 400],
            with: [
              part(WebView, { url: 'inner.html', callMessage: 'service', timeout: 15 }),
              part(WebViewRecorder),
            ],
          },
          {
            name: 'Cover',
            active: false,
            pos: [0, -650],
            size: [400, 200],
            with: [part(Sprite, { picture: picture('quarter'), stretch: true }), part(TouchBlock)],
          },
        ],
      },
    ],
  }),
});
// The name must match the key registered above.
stage.load('all');
mountStage(document.getElementById('game')!, isOut => window.outages.push(isOut));
