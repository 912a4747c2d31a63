export interface Point {
  x: number;
  y: number;
}

export interface Rect extends Point {
  width: number;
  height: number;
}

/** Maps the point (u, v) to (a * u + c * v + x, b * u + d * v + y). */
export interface Matrix {
  readonly a: number;
  readonly b: number;
  readonly c: number;
  readonly d: number;
  readonly x: number;
  readonly y: number;
}

export function radians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}

/** Returns a matrix that scales, then rotates counter-clockwise by `angle` degrees, then translates. */
export function compose(position: Point, angle: number, scaleX: number, scaleY: number): Matrix {
  const cos = Math.cos(radians(angle));
  const sin = Math.sin(radians(angle));
  return {
    a: cos * scaleX,
    b: sin * scaleX,
    c: -sin * scaleY,
    d: cos * scaleY,
    x: position.x,
    y: position.y,
  };
}

/** Returns a matrix that applies `inner` first, then `outer`. */
export function multiply(outer: Matrix, inner: Matrix): Matrix {
  return {
    a: outer.a * inner.a + outer.c * inner.b,
    b: outer.b * inner.a + outer.d * inner.b,
    c: outer.a * inner.c + outer.c * inner.d,
    d: outer.b * inner.c + outer.d * inner.d,
    x: outer.a * inner.x + outer.c * inner.y + outer.x,
    y: outer.b * inner.x + outer.d * inner.y + outer.y,
  };
}

export function apply(m: Matrix, p: Point): Point {
  return { x: m.a * p.x + m.c * p.y + m.x, y: m.b * p.x + m.d * p.y + m.y };
}

/** Returns the point that `m` maps to `p`. If `m` has a scale of zero, returns the origin. */
export function applyInverse(m: Matrix, p: Point): Point {
  const determinant = m.a * m.d - m.b * m.c;
  if (determinant === 0) return { x: 0, y: 0 };
  const x = p.x - m.x;
  const y = p.y - m.y;
  return { x: (m.d * x - m.c * y) / determinant, y: (m.a * y - m.b * x) / determinant };
}
