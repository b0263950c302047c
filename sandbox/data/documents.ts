/**
 * Describes stored files by id, together with their converted versions and page images. The
 * entries are built once at load, with a helper that fills in the common parts of a rendition.
 * Four of them share the boot guide and differ in extension and in which renditions are ready,
 * while the audio and video entries have neither renditions nor pages.
 */
interface Rendition {
  representation: 'pdf' | 'jpg' | 'extracted_text';
  state: 'success' | 'pending';
  file: string;
  dimensions?: string;
}

export interface ServiceDocument {
  extension: string;
  file: string;
  renditions: Rendition[];
  pages: string[];
}

/**
 * The state defaults to success; 9006 and 9007 pass pending for their PDF. Spreading false adds
 * nothing, so only a jpg gets a dimensions key, and other renditions lack the key altogether.
 */
const rendition = (
  representation: Rendition['representation'],
  file: string,
  state: Rendition['state'] = 'success',
): Rendition => ({
  representation,
  state,
  file,
  ...(representation === 'jpg' && { dimensions: '1024x1024' }),
});

const guide = 'documents/boot-fitting-guide';
/**
 * The four guide entries hold this same array, so a change made through one of them shows in the
 * others.
 */
const guidePages = [1, 2, 3, 4].map(page => `${guide}-${page}.jpg`);

/** The document service's files, by id. */
export const documents: Record<string, ServiceDocument> = {
  9001: {
    extension: 'pdf',
    file: `${guide}.pdf`,
    renditions: [rendition('pdf', `${guide}.pdf`), rendition('extracted_text', `${guide}.txt`)],
    pages: guidePages,
  },
  9002: {
    extension: 'docx',
    file: `${guide}.docx`,
    renditions: [rendition('pdf', `${guide}.pdf`), rendition('extracted_text', `${guide}.txt`)],
    pages: guidePages,
  },
  9003: {
    extension: 'png',
    file: 'documents/store-plan.png',
    renditions: [rendition('jpg', 'documents/store-plan.jpg')],
    pages: ['documents/store-plan.jpg'],
  },
  9004: { extension: 'mp3', file: 'videos/listening-to-customers.mp3', renditions: [], pages: [] },
  9005: { extension: 'mp4', file: 'videos/fitting-a-boot.mp4', renditions: [], pages: [] },
  9006: {
    extension: 'docx',
    file: `${guide}.docx`,
    renditions: [rendition('pdf', `${guide}.pdf`, 'pending'), rendition('extracted_text', `${guide}.txt`)],
    pages: guidePages,
  },
  9007: {
    extension: 'docx',
    file: `${guide}.docx`,
    renditions: [rendition('pdf', `${guide}.pdf`, 'pending')],
    pages: guidePages,
  },
};
