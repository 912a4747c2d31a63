// Unused: searches for nodes, and shows or hides nodes depending on whether the guide is active.

import { CanvasRoot, Component, clock, log, type SceneNode } from '../../engine';
import { objectMgr } from '../../framework';
import { IGuideCtrl } from '../interfaces';

interface Segment {
  /** Where to search for the name: "/" in the children, ">" in all descendants, "." in the parent. */
  symbol: string;
  name: string;
}

type Located = (error: { error: string; locator: string } | undefined, node?: SceneNode) => void;

/** Delay between two attempts to find a node, in seconds. */
const RETRY_DELAY = 0.01;

/** Finds nodes by queries such as "Home/View>StartBtn". Also returns the path of a given node. */
export class Locator {
  static timeout = 5000;
  static locating = false;
  static startTime = 0;

  static parse(locator: string): Segment[] {
    if (!locator) throw new Error('locator string is null');
    const [first, ...rest] = locator.split(/([.,/>#])/);
    const segments = [{ symbol: '>', name: first!.trim() }];
    for (let i = 0; i < rest.length; i += 2) segments.push({ symbol: rest[i]!, name: rest[i + 1]!.trim() });
    log('定位解析==>', segments);
    return segments;
  }

  static seekNodeByName(root: SceneNode | undefined, name: string): SceneNode | undefined {
    if (!root || root.name === name) return root;
    for (const child of root.children) {
      const found = Locator.seekNodeByName(child, name);
      if (found) return found;
    }
    return undefined;
  }

  /**
   * Finds a node by a query. If `cb` is given, retries until the node is active or a time limit has passed.
   */
  static locateNode(root: SceneNode, locator: string, cb?: Located): SceneNode | undefined {
    let node: SceneNode | undefined = root;
    for (const segment of Locator.parse(locator)) node = node && step(node, segment);
    if (!cb) return node;
    if (!Locator.locating) {
      Locator.locating = true;
      Locator.startTime = clock.now();
    }
    const isLate = (clock.now() - Locator.startTime) * 1000 > Locator.timeout;
    if (!node?.active && !isLate) {
      clock.after(RETRY_DELAY, () => Locator.locateNode(root, locator, cb));
      return node;
    }
    Locator.locating = false;
    if (node?.active) cb(undefined, node);
    else cb({ error: 'timeout', locator });
    return node;
  }

  /** Returns the path from the canvas down to the node. */
  static getNodeFullPath(node: SceneNode): string {
    const { parent, name } = node;
    return parent && !node.get(CanvasRoot) ? `${Locator.getNodeFullPath(parent)}/${name}` : name;
  }
}

function step(from: SceneNode, { symbol, name }: Segment): SceneNode | undefined {
  if (symbol === '/') return from.find(name);
  if (symbol === '>') return Locator.seekNodeByName(from, name);
  if (symbol === '.') return name === 'parent' ? from.parent : undefined;
  return from;
}

/** Logs the path of its node. */
export class getNodePath extends Component {
  start(): void {
    log(this.node.name, '节点路径==>', Locator.getNodeFullPath(this.node));
  }
}

/** Shows some nodes only while the guide is active, and other nodes only after the guide has ended. */
export class GuideStateSetActive extends Component {
  openGuideNodeList: SceneNode[] = [];
  closeGuideNodeList: SceneNode[] = [];

  onEnable(): void {
    const { isEnd } = objectMgr.Single(IGuideCtrl);
    for (const node of this.openGuideNodeList) node.active = !isEnd;
    for (const node of this.closeGuideNodeList) node.active = isEnd;
  }
}
