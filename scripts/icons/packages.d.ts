declare module 'pathkit-wasm/bin/pathkit.js' {
  export type Command = number[];
  type StrokeOptions = { width: number; join: unknown; cap: unknown };
  export interface Path {
    copy(): Path;
    transform(...matrix: number[]): Path;
    stroke(options: StrokeOptions): Path | null;
    op(other: Path, operation: unknown): Path | null;
    simplify(): Path | null;
    toCmds(): Command[];
    delete(): void;
  }
  export interface PathKit {
    NewPath(): Path;
    FromSVGString(d: string): Path | null;
    StrokeJoin: { ROUND: unknown; MITER: unknown; BEVEL: unknown };
    StrokeCap: { ROUND: unknown; BUTT: unknown; SQUARE: unknown };
    PathOp: { UNION: unknown; DIFFERENCE: unknown };
  }
  export default function initialise(options: { wasmBinary: Uint8Array }): Promise<PathKit>;
}

declare module 'svg2ttf' {
  export default function svg2ttf(
    svgFont: string,
    options: { ts: number; version: string; description: string; url: string; copyright: string },
  ): { buffer: Uint8Array };
}
