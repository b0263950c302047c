/*
 * Takes files from learners and keeps them under ids that later requests can name. Each route
 * stores two things: the file itself in state.uploads under a path, and a record about it in a
 * list that belongs to the state. uploadedFile and uploadedDocument find such a record again and
 * refuse an id that is not in the list.
 */
import { extname } from 'node:path';
import type { ServiceDocument } from '../data/documents';
import { signedIn } from '../http/access';
import { file, oneOf, text } from '../http/fields';
import { malformed } from '../http/refusal';
import { route } from '../http/router';
import { featureState, type State } from '../state';

interface StoredFile {
  fileId: number;
  learnerId: number;
  bucket: string;
  path: string;
  name: string;
  type: string;
  size: number;
  url: string;
}

/**
 * An id is this number plus the length of the list, so the first two files get 90001 and 90002.
 * The ids stay unique as long as no record is removed.
 */
const FIRST_FILE_ID = 90_001;

const storedFiles = featureState((): StoredFile[] => []);

/** The file that a later request refers to by the id of its upload. */
export const uploadedFile = (state: State, fileId: number | string) => {
  // The id may come as a number or as text, since both are compared as numbers. Text that is no
  // number becomes NaN and matches nothing.
  const stored = storedFiles(state).find(candidate => candidate.fileId === Number(fileId));
  if (!stored) throw malformed(`No file was uploaded with the id "${fileId}"`);
  return stored;
};

/**
 * Counted like the file ids, but kept as text, so box ids are compared without conversion.
 */
const FIRST_BOX_ID = 95_001;

/** The files that learners sent to the document service. */
export const uploadedDocuments = featureState(
  (): (ServiceDocument & { boxId: string; learnerId: number })[] => [],
);

export const uploadedDocument = (state: State, boxId: string) => {
  const stored = uploadedDocuments(state).find(candidate => candidate.boxId === boxId);
  if (!stored) throw malformed(`No document was uploaded with the id "${boxId}"`);
  return stored;
};

/** The sandbox converts nothing, so only a file that is its own rendition gets one. */
const describeDocument = (extension: string, path: string): ServiceDocument => {
  const isImage = ['jpg', 'jpeg', 'png', 'gif'].includes(extension);
  // Gives 'jpg' for the four image types, 'pdf' for a PDF and false for the rest. A docx file
  // therefore gets neither renditions nor pages, and a PDF gets a rendition but no pages.
  const representation = isImage ? 'jpg' : extension === 'pdf' && 'pdf';
  return {
    extension,
    file: path,
    renditions: representation ? [{ representation, state: 'success', file: path }] : [],
    pages: isImage ? [path] : [],
  };
};

export const uploadEndpoints = [
  route('POST', '/mobiles/uploadBoxFile', signedIn, ({ state, learner, body: { fields } }) => {
    const upload = file(fields, 'file');
    // Turns Plan.PDF into pdf, the form in which describeDocument compares it. A name without an
    // extension gives an empty text.
    const extension = extname(upload.fileName).slice(1).toLowerCase();
    // Has to be computed before the push below, which changes the length.
    const boxId = String(FIRST_BOX_ID + uploadedDocuments(state).length);
    const path = `box/${boxId}.${extension}`;
    state.uploads.set(path, upload);
    uploadedDocuments(state).push({ ...describeDocument(extension, path), boxId, learnerId: learner.id });
    return { boxId };
  }),

  route('POST', '/mobiles/uploadS3File', signedIn, ({ state, learner, body: { fields } }) => {
    const upload = file(fields, 'file');
    const bucket = oneOf(fields, 'bucket', ['picture', 'training']);
    const path = text(fields, 'path');
    // Accepts one lower-case word and then any number of numeric folders, each closed by a slash:
    // quiz/12/ passes, quiz/12 and ../ do not. The closing slash lets the file id be appended
    // directly.
    if (!/^([a-z]+\/)(\d+\/)*$/.test(path)) throw malformed(`"${path}" is not an upload folder`);

    const { fileName: name, type, bytes } = upload;
    const fileId = FIRST_FILE_ID + storedFiles(state).length;
    // Bucket training, path quiz/12/ and id 90001 give training/quiz/12/90001. The id keeps two
    // files of the same name apart.
    const folder = `${bucket}/${path}${fileId}`;
    // The address holds the encoded name and the storage key the plain one: "my plan.pdf" is
    // my%20plan.pdf here, so a lookup by address has to decode it first.
    const url = `{{origin}}/storage/${folder}/${encodeURIComponent(name)}`;
    state.uploads.set(`${folder}/${name}`, upload);
    storedFiles(state).push({
      fileId,
      learnerId: learner.id,
      bucket,
      path,
      name,
      type,
      size: bytes.length,
      url,
    });
    return { fileId, url };
  }),
];
