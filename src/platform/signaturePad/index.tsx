import { memo, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Svg, { Path } from 'react-native-svg';

import type { SignaturePadProps } from './types';

type Point = { x: number; y: number };

/** Curves through the midpoints between samples, which rounds off corners. A single point gives a dot. */
const toPath = (points: Point[]) =>
  points
    .map(({ x, y }, index) => {
      const next = points[index + 1];
      const start = index === 0 ? `M${x} ${y}` : '';
      return start + (next ? `Q${x} ${y} ${(x + next.x) / 2} ${(y + next.y) / 2}` : `L${x + 0.1} ${y}`);
    })
    .join('');

const Stroke = memo(function Stroke({ points, color }: { points: Point[]; color: string }) {
  return (
    <Path
      d={toPath(points)}
      fill="none"
      stroke={color}
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  );
});

/** Fills its parent and draws what a finger, pen or mouse traces. */
export function SignaturePad({ ref, color, accessibilityLabel, onDraw }: SignaturePadProps) {
  const svg = useRef<Svg>(null);
  const [strokes, setStrokes] = useState<Point[][]>([]);

  useImperativeHandle(ref, () => ({
    clear: () => setStrokes([]),
    toPng: () =>
      new Promise((resolve, reject) => {
        if (!svg.current) reject(new Error('The signature pad is not mounted'));
        // iOS breaks its base64 into lines.
        svg.current?.toDataURL(base64 => resolve(base64.replace(/\s/g, '')));
      }),
  }));

  const extendStroke = ({ x, y }: Point) =>
    setStrokes(current => [...current.slice(0, -1), [...(current.at(-1) ?? []), { x, y }]]);
  const pan = Gesture.Pan()
    .withTestId('signature')
    .runOnJS(true)
    .minDistance(0)
    .maxPointers(1)
    .onBegin(({ x, y }) => {
      setStrokes(current => [...current, [{ x, y }]]);
      onDraw();
    })
    .onStart(extendStroke)
    .onUpdate(extendStroke);

  return (
    <GestureDetector gesture={pan}>
      <View accessible role="img" aria-label={accessibilityLabel} collapsable={false} style={styles.pad}>
        <Svg ref={svg} width="100%" height="100%" style={styles.drawing}>
          {strokes.map((points, index) => (
            <Stroke key={index} points={points} color={color} />
          ))}
        </Svg>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  pad: { ...StyleSheet.absoluteFill },
  drawing: { pointerEvents: 'none' },
});
