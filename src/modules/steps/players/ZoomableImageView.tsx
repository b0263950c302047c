import { useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { ResumableZoomRefType } from 'react-native-zoom-toolkit';

import { ZoomImage } from '#/kit/images/ZoomImage';
import { MAX_ZOOM, ZoomView } from '#/kit/images/ZoomView';
import { files } from '#/platform/files';

import { Loaded } from '../components/Loaded';

type Size = { width: number; height: number };
type MeasuredImage = Size & { uri: string };

const ZOOM_STEP = 0.5;

async function measure(src: string): Promise<MeasuredImage> {
  const uri = await files.displayUri(src);
  return new Promise((resolve, reject) => {
    Image.getSize(uri, (width, height) => resolve({ uri, width, height }), reject);
  });
}

/** Scales down to the box, never up. */
const fitInto = (box: Size, { width, height }: Size) => {
  const scale = Math.min(1, box.width / width, box.height / height);
  return { width: width * scale, height: height * scale };
};

function ZoomableImage({ image, title }: { image: MeasuredImage; title: string }) {
  const zoom = useRef<ResumableZoomRefType>(null);
  const [size, setSize] = useState<Size>();

  const stepZoom = () => {
    const scale = zoom.current?.getState().scale ?? 1;
    if (scale >= MAX_ZOOM) zoom.current?.reset();
    else zoom.current?.zoom(Math.min(scale + ZOOM_STEP, MAX_ZOOM));
  };

  return (
    <View style={styles.box} onLayout={({ nativeEvent }) => setSize(fitInto(nativeEvent.layout, image))}>
      {size && (
        <ZoomView ref={zoom} onTap={stepZoom}>
          <View style={size}>
            {/* iPhones decode an image only once, for its first size. */}
            <ZoomImage key={size.width} source={{ uri: image.uri }} accessible accessibilityLabel={title} />
          </View>
        </ZoomView>
      )}
    </View>
  );
}

/** Zooms by pinching, and one step at each tap. */
export const ZoomableImageView = ({ src, title }: { src: string; title: string }) => (
  <Loaded load={() => measure(src)}>{image => <ZoomableImage image={image} title={title} />}</Loaded>
);

const styles = StyleSheet.create({ box: { flex: 1, overflow: 'hidden' } });
