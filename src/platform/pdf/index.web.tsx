import type { PDFDocumentProxy, RenderTask } from 'pdfjs-dist';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { files } from '#/platform/files';
import type { PdfProps } from './types';

interface OpenDocument {
  source: PDFDocumentProxy;
  /** The first page's aspect ratio. */
  ratio: number;
}

async function openDocument(uri: string): Promise<OpenDocument> {
  const [{ getDocument }] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    // With this module loaded, PDF.js needs no worker URL.
    import('pdfjs-dist/legacy/build/pdf.worker.mjs'),
  ]);
  const source = await getDocument(await files.displayUri(uri)).promise;
  const { width, height } = (await source.getPage(1)).getViewport({ scale: 1 });
  return { source, ratio: width / height };
}

/** Renders a page at its canvas's width. Returns a cleanup function, since pages use a lot of memory. */
function drawPage(source: PDFDocumentProxy, number: number, canvas: HTMLCanvasElement) {
  let drawing: RenderTask | undefined;
  let isWanted = true;

  const draw = async () => {
    const page = await source.getPage(number);
    if (!isWanted) return;
    const { width, height } = page.getViewport({ scale: 1 });
    canvas.style.aspectRatio = `${width} / ${height}`;
    const viewport = page.getViewport({ scale: (canvas.clientWidth * window.devicePixelRatio) / width });
    canvas.width = viewport.width;
    canvas.height = viewport.height;
    drawing = page.render({ canvas, viewport });
    await drawing.promise;
  };
  draw().catch((error: unknown) => isWanted && console.warn(error));

  return () => {
    isWanted = false;
    drawing?.cancel();
    canvas.width = 0;
  };
}

interface PdfPageProps extends OpenDocument {
  number: number;
}

function PdfPage({ source, ratio, number }: PdfPageProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const { width } = useWindowDimensions();

  useEffect(() => {
    const element = canvas.current;
    if (!element) return;
    let clear: (() => void) | undefined;
    const observer = new IntersectionObserver(
      entries => {
        clear?.();
        clear = entries.at(-1)?.isIntersecting ? drawPage(source, number, element) : undefined;
      },
      { rootMargin: '100%', scrollMargin: '100%' },
    );
    observer.observe(element);
    return () => {
      observer.disconnect();
      clear?.();
    };
  }, [source, number, width]);

  return (
    <canvas
      ref={canvas}
      // PDF.js places each glyph by its left edge. An inherited right-to-left direction would shift them.
      dir="ltr"
      style={{ ...pageStyle, aspectRatio: ratio }}
      aria-label={`${number} / ${source.numPages}`}
      role="img"
    />
  );
}

export function Pdf({ uri, renderActivityIndicator, onError, style }: PdfProps) {
  const [opened, setOpened] = useState<OpenDocument>();
  const fail = useEffectEvent((error: unknown) => {
    // PDF.js errors aren't user-facing.
    console.warn(error);
    onError('');
  });

  useEffect(() => {
    let isCurrent = true;
    const opening = openDocument(uri);
    opening.then(
      result => isCurrent && setOpened(result),
      (error: unknown) => isCurrent && fail(error),
    );
    return () => {
      isCurrent = false;
      void opening.then(({ source }) => source.destroy()).catch(() => {});
    };
  }, [uri]);

  if (!opened) return <View style={[styles.container, style]}>{renderActivityIndicator()}</View>;
  return (
    <ScrollView style={[styles.container, style]} contentContainerStyle={styles.pages}>
      {Array.from({ length: opened.source.numPages }, (_, index) => (
        <PdfPage key={index} {...opened} number={index + 1} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: '#eee' },
  pages: { gap: 10 },
});

const pageStyle = { width: '100%', backgroundColor: '#fff' };
