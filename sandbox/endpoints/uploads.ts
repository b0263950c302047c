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

const FIRST_FILE_ID = 90_001;

const storedFiles = featureState((): StoredFile[] => []);

/** The file that a later request refers to by the id of its upload. */
export const uploadedFile = (state: State, fileId: number | string) => {
  const stored = storedFiles(state).find(candidate => candidate.fileId === Number(fileId));
  if (!stored) throw malformed(`No file was uploaded with the id "${fileId}"`);
  return stored;
};

export const uploadEndpoints = [
  route('POST', '/mobiles/uploadS3File', signedIn, ({ state, learner, body: { fields } }) => {
    const upload = file(fields, 'file');
    const bucket = oneOf(fields, 'bucket', ['picture', 'training']);
    const path = text(fields, 'path');
    if (!/^([a-z]+\/)(\d+\/)*$/.test(path)) throw malformed(`"${path}" is not an upload folder`);

    const { fileName: name, type, bytes } = upload;
    const fileId = FIRST_FILE_ID + storedFiles(state).length;
    const folder = `${bucket}/${path}${fileId}`;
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
