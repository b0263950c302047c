import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';

const palette = {
  navy: '#0f4c81',
  night: '#0a3459',
  blue: '#2f80c8',
  paleBlue: '#c9e1f5',
  ice: '#e3f0fb',
  white: '#fff',
  yellow: '#ffc54d',
  amber: '#f5a623',
  coral: '#f26b5b',
  mint: '#43c59e',
  leaf: '#2fb08a',
  stem: '#2c9a78',
  skin: '#f7c9a9',
  hair: '#32325d',
};

const notes = [
  { x: 97, y: 44, tilt: -3, color: palette.yellow },
  { x: 124, y: 43, tilt: 2, color: palette.coral },
  { x: 150, y: 45, tilt: -2, color: palette.mint },
  { x: 97, y: 72, tilt: 2, color: palette.blue },
  { x: 124, y: 73, tilt: -3, color: palette.yellow },
];

function Line({ d, color, width }: { d: string; color: string; width: number }) {
  return (
    <Path d={d} fill="none" stroke={color} strokeWidth={width} strokeLinecap="round" strokeLinejoin="round" />
  );
}

function Board() {
  return (
    <>
      <Line d="M98 118l-8 56M166 118l8 56" color={palette.night} width={4} />
      <Rect x={84} y={30} width={100} height={92} rx={7} fill={palette.navy} />
      <Rect x={89} y={35} width={90} height={82} rx={4} fill={palette.white} />
      {notes.map(({ x, y, tilt, color }) => (
        <G key={`${x} ${y}`} transform={`translate(${x} ${y}) rotate(${tilt} 11 11)`}>
          <Rect width={22} height={22} rx={3} fill={color} />
          <Line d="M5 8h12M5 14h7" color={palette.white} width={2.2} />
        </G>
      ))}
      <Line d="M97 105h40M150 78h20M150 86h14" color={palette.paleBlue} width={4} />
    </>
  );
}

function Plant() {
  return (
    <>
      <Line d="M172 150c0-14-1-22-6-30M172 150c0-12 3-20 9-26" color={palette.stem} width={2.5} />
      <Path d="M168 124c-12-3-17-12-16-22 11 2 17 11 16 22z" fill={palette.mint} />
      <Path d="M174 132c-1-12 6-21 17-24 2 12-5 22-17 24z" fill={palette.leaf} />
      <Path d="M171 143c-11 0-17-6-19-15 11-1 18 5 19 15z" fill={palette.leaf} />
      <Path d="M173 146c3-9 11-14 20-12-2 9-10 14-20 12z" fill={palette.mint} />
      <Path d="M158 149h29l-4 24a4 4 0 0 1-4 3h-13a4 4 0 0 1-4-3z" fill={palette.amber} />
      <Rect x={155} y={145} width={35} height={8} rx={3} fill={palette.yellow} />
    </>
  );
}

function Person() {
  return (
    <>
      <Path d="M36 110h29l3 62H58l-6-44-8 44H34z" fill={palette.night} />
      <Path d="M33 177v-6h8c5 0 8 2 9 6zM56 177v-6h8c5 0 8 2 9 6z" fill={palette.coral} />
      <Line d="M60 76l19 10 14-17" color={palette.skin} width={7.5} />
      <Path d="M36 70c0-7 6-11 14-11s15 4 15 11l1 43H35z" fill={palette.blue} />
      <Line d="M60 68l12 11" color={palette.blue} width={10} />
      <Line d="M40 70l-8 20 7 18" color={palette.blue} width={9.5} />
      <Circle cx={41} cy={110} r={4.5} fill={palette.skin} />
      <Path d="M46 46h9v15a4.5 4.5 0 0 1-9 0z" fill={palette.skin} />
      <Circle cx={51} cy={40} r={11} fill={palette.skin} />
      <Path
        d="M39 44c-4-13 1-21 12-21s16 7 13 14c-5 1-10 0-13-2 0 4-2 6-5 7-1 4-1 8-1 12-4-2-5-6-6-10z"
        fill={palette.hair}
      />
      <Circle cx={38} cy={30} r={6.5} fill={palette.hair} />
    </>
  );
}

/** The illustration for an empty home screen. Fills its container. */
export function EmptyHomeIllustration() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 203 188" aria-hidden>
      <Circle cx={104} cy={88} r={84} fill={palette.ice} />
      <Ellipse cx={101} cy={176} rx={96} ry={8} fill={palette.paleBlue} />
      <Board />
      <Plant />
      <Person />
    </Svg>
  );
}
