import { readFile } from 'node:fs/promises';

import { parseDocument } from 'htmlparser2';
import initialisePathKit, { type Command, type Path, type PathKit } from 'pathkit-wasm/bin/pathkit.js';

type Attributes = Record<string, string>;
type SvgNode = { attribs?: Attributes; name?: string; children?: SvgNode[] };
type Point = { x: number; y: number };
type Curve = { control?: Point; end: Point };
type Contour = { start: Point; curves: Curve[] };

const GRID = 24;
const ERASER = '#fff';
const CURVE_TOLERANCE = 0.25;

export async function loadPathKit(): Promise<PathKit> {
  return initialisePathKit({ wasmBinary: await readFile('node_modules/pathkit-wasm/bin/pathkit.wasm') });
}

/**
 * Converts an SVG to closed font outlines, as path data with y pointing up. Shapes are applied in order:
 * black adds, white subtracts.
 */
export function outlineDrawing(pathKit: PathKit, svg: string, emSize: number, ascent: number): string {
  const scale = emSize / GRID;
  let drawing = pathKit.NewPath();

  const paint = (shape: Path, colour: string) => {
    const operation = colour === ERASER ? pathKit.PathOp.DIFFERENCE : pathKit.PathOp.UNION;
    drawing = required(drawing.op(shape, operation), 'shapes that can be combined');
  };

  const visit = (node: SvgNode, inherited: Attributes) => {
    const attributes = { ...inherited, ...node.attribs };
    const data = pathData(node);
    if (data) {
      const path = required(pathKit.FromSVGString(data), `path data, not "${data}"`);
      path.transform(...rotation(attributes.transform), 0, 0, 1);
      path.transform(scale, 0, 0, 0, scale, 0, 0, 0, 1);
      if (attributes.fill !== 'none') paint(path.copy(), attributes.fill ?? '');
      if (attributes.stroke !== 'none') {
        const width = Number(attributes['stroke-width']) * scale;
        const stroke = { width, join: pathKit.StrokeJoin.ROUND, cap: pathKit.StrokeCap.ROUND };
        paint(required(path.stroke(stroke), 'a line that can be outlined'), attributes.stroke ?? '');
      }
    }
    node.children?.forEach(child => visit(child, attributes));
  };

  visit(parseDocument(svg, { xmlMode: true }) as SvgNode, {});
  return writeContours(reverseHoles(readContours(drawing.toCmds())), ascent);
}

function required<T>(value: T | null | undefined, what: string): T {
  if (value === null || value === undefined) throw new Error(`Expected ${what}`);
  return value;
}

function pathData({ name, attribs = {} }: SvgNode): string | undefined {
  if (name === 'path') return attribs.d;
  const number = (key: string) => Number(attribs[key] ?? 0);
  if (name === 'circle') {
    const r = number('r');
    const left = number('cx') - r;
    return `M${left} ${number('cy')}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`;
  }
  if (name !== 'rect') return undefined;
  const r = number('rx');
  const across = number('width') - 2 * r;
  const down = number('height') - 2 * r;
  const corner = (x: number, y: number) => `a${r} ${r} 0 0 1 ${x} ${y}`;
  return (
    `M${number('x') + r} ${number('y')}h${across}${corner(r, r)}v${down}${corner(-r, r)}` +
    `h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}z`
  );
}

/** First two rows of the matrix of a "rotate(degrees x y)" attribute. */
function rotation(transform?: string): number[] {
  if (!transform) return [1, 0, 0, 0, 1, 0];
  const [degrees = 0, x = 0, y = 0] = (transform.match(/-?[\d.]+/g) ?? []).map(Number);
  const sin = Math.sin((degrees * Math.PI) / 180);
  const cos = Math.cos((degrees * Math.PI) / 180);
  return [cos, -sin, x - cos * x + sin * y, sin, cos, y - sin * x - cos * y];
}

function readContours(commands: Command[]): Contour[] {
  const contours: Contour[] = [];
  let last: Point = { x: 0, y: 0 };
  for (const [verb, ...values] of commands) {
    const points = toPoints(values);
    const curves = contours.at(-1)?.curves;
    const [first, second, third] = points;
    if (verb === 0 && first) contours.push({ start: first, curves: [] });
    else if (verb === 1 && first) curves?.push({ end: first });
    else if (verb === 2 && first && second) curves?.push({ control: first, end: second });
    else if (verb === 3 && first && second) curves?.push(...splitConic(last, first, second, values[4] ?? 1));
    else if (verb === 4 && first && second && third) curves?.push(...splitCubic(last, first, second, third));
    last = contours.at(-1)?.curves.at(-1)?.end ?? first ?? last;
  }
  return contours.filter(({ curves }) => curves.length > 1);
}

function toPoints(values: number[]): Point[] {
  const points: Point[] = [];
  for (let i = 0; i + 1 < values.length; i += 2) points.push({ x: values[i] ?? 0, y: values[i + 1] ?? 0 });
  return points;
}

const between = (a: Point, b: Point, share = 0.5): Point => ({
  x: a.x + (b.x - a.x) * share,
  y: a.y + (b.y - a.y) * share,
});

/** Arcs are conic curves, which fonts don't support. */
function splitConic(start: Point, control: Point, end: Point, weight: number): Curve[] {
  const bend = Math.hypot(start.x - 2 * control.x + end.x, start.y - 2 * control.y + end.y);
  if (Math.abs((weight - 1) / (4 * (weight + 1))) * bend < CURVE_TOLERANCE) return [{ control, end }];
  const share = weight / (1 + weight);
  const left = between(start, control, share);
  const right = between(end, control, share);
  const middle = between(left, right);
  const halfWeight = Math.sqrt((1 + weight) / 2);
  return [...splitConic(start, left, middle, halfWeight), ...splitConic(middle, right, end, halfWeight)];
}

function splitCubic(start: Point, first: Point, second: Point, end: Point): Curve[] {
  const control = {
    x: (3 * (first.x + second.x) - start.x - end.x) / 4,
    y: (3 * (first.y + second.y) - start.y - end.y) / 4,
  };
  const twist = Math.hypot(
    end.x - 3 * second.x + 3 * first.x - start.x,
    end.y - 3 * second.y + 3 * first.y - start.y,
  );
  if ((twist * Math.sqrt(3)) / 36 < CURVE_TOLERANCE) return [{ control, end }];
  const [a, b, c] = [between(start, first), between(first, second), between(second, end)];
  const [d, e] = [between(a, b), between(b, c)];
  const middle = between(d, e);
  return [...splitCubic(start, a, d, middle), ...splitCubic(middle, e, c, end)];
}

/** Fonts fill by winding direction: a hole must wind opposite to its outer shape. */
function reverseHoles(contours: Contour[]): Contour[] {
  const polygons = contours.map(toPolygon);
  return contours.map((contour, index) => {
    const polygon = polygons[index] ?? [];
    const probe = between(polygon[0] ?? contour.start, polygon[1] ?? contour.start);
    const depth = polygons.filter(other => other !== polygon && contains(other, probe)).length;
    const isHole = depth % 2 === 1;
    return signedArea(polygon) > 0 === isHole ? reverse(contour) : contour;
  });
}

function toPolygon({ start, curves }: Contour): Point[] {
  const polygon = [start];
  let last = start;
  for (const { control, end } of curves) {
    if (control) polygon.push(between(between(last, control), between(control, end)));
    polygon.push(end);
    last = end;
  }
  return polygon;
}

function signedArea(polygon: Point[]): number {
  return polygon.reduce((area, point, index) => {
    const next = polygon[(index + 1) % polygon.length] ?? point;
    return area + (point.x * next.y - next.x * point.y) / 2;
  }, 0);
}

function contains(polygon: Point[], { x, y }: Point): boolean {
  return polygon.reduce((inside, point, index) => {
    const next = polygon[(index + 1) % polygon.length] ?? point;
    if (point.y > y === next.y > y) return inside;
    const crossing = point.x + ((y - point.y) / (next.y - point.y)) * (next.x - point.x);
    return x < crossing ? !inside : inside;
  }, false);
}

function reverse({ start, curves }: Contour): Contour {
  const points = [start, ...curves.map(({ end }) => end)];
  const reversed = curves.map(({ control }, index) => ({ control, end: points[index] ?? start })).reverse();
  return { start: points.at(-1) ?? start, curves: reversed };
}

function writeContours(contours: Contour[], ascent: number): string {
  const write = ({ x, y }: Point) => `${Math.round(x)} ${Math.round(ascent - y)}`;
  return contours
    .map(({ start, curves }) => {
      const steps = curves.map(({ control, end }) =>
        control ? `Q${write(control)} ${write(end)}` : `L${write(end)}`,
      );
      return `M${write(start)}${steps.join('')}Z`;
    })
    .join('');
}
