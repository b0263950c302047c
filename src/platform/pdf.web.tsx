import type { PDFDocumentProxy } from 'pdfjs-dist';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { files } from './files';
import type { PdfProps } from './pdf.types';

async function openDocument(uri: string): Promise<PDFDocumentProxy> {
  const [{ getDocument }] = await Promise.all([
    import('pdfjs-dist/legacy/build/pdf.mjs'),
    // Where this module is loaded, the reader needs no address of a worker.
    import('pdfjs-dist/legacy/build/pdf.worker.mjs'),
  ]);
  return getDocument(await files.displayUri(uri)).promise;
}

async function drawPage(source: PDFDocumentProxy, number: number, canvas: HTMLCanvasElement) {
  const page = await source.getPage(number);
  const { width } = page.getViewport({ scale: 1 });
  const viewport = page.getViewport({ scale: (canvas.clientWidth * window.devicePixelRatio) / width });
  canvas.width = viewport.width;
  canvas.height = viewport.height;
  await page.render({ canvas, viewport }).promise;
}

function PdfPage({ source, number }: { source: PDFDocumentProxy; number: number }) {
  const canvas = useRef<HTMLCanvasElement>(null);

  useEffect(() => {
    const element = canvas.current;
    if (!element) return;
    const observer = new IntersectionObserver(
      ([entry]) => {
        if (!entry?.isIntersecting) return;
        observer.disconnect();
        drawPage(source, number, element).catch(console.warn);
      },
      { rootMargin: '100%' },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [source, number]);

  return <canvas ref={canvas} style={pageStyle} aria-label={`${number} / ${source.numPages}`} role="img" />;
}

export function Pdf({ uri, renderActivityIndicator, onError, style }: PdfProps) {
  const [source, setSource] = useState<PDFDocumentProxy>();
  const fail = useEffectEvent((error: Error) => onError(error.message));

  useEffect(() => {
    let isCurrent = true;
    const opening = openDocument(uri);
    opening.then(
      opened => isCurrent && setSource(opened),
      (error: Error) => isCurrent && fail(error),
    );
    return () => {
      isCurrent = false;
      void opening.then(opened => opened.destroy()).catch(() => {});
    };
  }, [uri]);

  if (!source) return <View style={[styles.container, style]}>{renderActivityIndicator()}</View>;
  return (
    <ScrollView style={[styles.container, style]} contentContainerStyle={styles.pages}>
      {Array.from({ length: source.numPages }, (_, index) => (
        <PdfPage key={index} source={source} number={index + 1} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: '#eee' },
  pages: { gap: 10 },
});

/** As high as a sheet of paper until the page is drawn. */
const pageStyle = { width: '100%', aspectRatio: '210 / 297', backgroundColor: '#fff' };
