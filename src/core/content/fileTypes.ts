/**
 * Sorts file extensions into four types and derives from the same lists what may be uploaded.
 * Adding an extension to a list therefore changes both the upload check's list and getFileType.
 */
export const DOCUMENT_TYPE = 'document';
export const IMAGE_TYPE = 'image';
export const AUDIO_TYPE = 'audio';
export const VIDEO_TYPE = 'video';

export type DocumentType = typeof DOCUMENT_TYPE | typeof IMAGE_TYPE | typeof AUDIO_TYPE | typeof VIDEO_TYPE;

/**
 * The space that ends each line matters: without it "java" and "js" would merge into "javajs".
 */
const DOCUMENT_EXTENSIONS =
  'as as3 asm bat c cc cmake cpp cs css csv cxx diff doc docx erb gdoc groovy gsheet h haml hh htm html java ' +
  'js less m make ml mm msg ods odt odp pdf php pl ppt pptx properties py rb rtf sass scala scm script sh sml ' +
  'sql txt vi vim wpd xls xlsm xlsx xml xsd xsl yaml';
const IMAGE_EXTENSIONS = 'ai bmp gif eps jpeg jpg png ps psd svg tif tiff dcm dicm dicom svs tga';
const AUDIO_EXTENSIONS = 'aac aifc aiff amr au flac m4a mp3 ogg ra wav wma';
/**
 * "ogg" is also an audio extension, and audio comes first, so it never counts as video.
 */
const VIDEO_EXTENSIONS = '3g2 3gp avi m2v m2ts m4v mkv mov mp4 mpeg mpg ogg mts qt wmv';

/** An extension listed twice gets the first type. */
const extensionsByType: { type: DocumentType; extensions: string[] }[] = [
  { type: DOCUMENT_TYPE, extensions: DOCUMENT_EXTENSIONS.split(' ') },
  { type: IMAGE_TYPE, extensions: IMAGE_EXTENSIONS.split(' ') },
  { type: AUDIO_TYPE, extensions: AUDIO_EXTENSIONS.split(' ') },
  { type: VIDEO_TYPE, extensions: VIDEO_EXTENSIONS.split(' ') },
];

/** What a learner may upload, in lower case. */
export const ALL_ALLOWED_EXTENSIONS = extensionsByType.flatMap(({ extensions }) => extensions);

/** Bytes. */
export const MAX_ALLOWED_SIZE = 500_000_000;

export const getFileType = (extension: string) => {
  // " PDF " is found as "pdf", but ".pdf" with its dot matches nothing and gives undefined.
  const wanted = extension.trim().toLowerCase();
  return extensionsByType.find(({ extensions }) => extensions.includes(wanted))?.type;
};
