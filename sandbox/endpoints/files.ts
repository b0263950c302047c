import { join } from 'node:path';
import { fonts } from '../data/fonts';
import { STORAGE, storedElsewhere } from '../data/storage';
import { anyone } from '../http/access';
import { Refusal } from '../http/refusal';
import { fileReply, Reply } from '../http/reply';
import { route } from '../http/router';
import type { State } from '../state';

const notFound = (path: string) => new Refusal(`There is no file ${path}`, { status: 404 });

const storedFile = async (path: string) => {
  const file = join(STORAGE, storedElsewhere[path] ?? path);
  if (!file.startsWith(STORAGE)) throw notFound(path);
  return fileReply(file).catch(() => {
    throw notFound(path);
  });
};

/** An uploaded file, or else one of the samples. */
export const storageReply = (state: State, path: string) => {
  const upload = state.uploads.get(path);
  return upload ? new Reply(upload.bytes, upload.type) : storedFile(path);
};

export const fileEndpoints = [
  route('GET', '/static/fonts/:family/:file', anyone, ({ param }) => {
    const font = fonts[`${param('family')}/${param('file')}`];
    if (!font) throw notFound(`${param('family')}/${param('file')}`);
    return fileReply(require.resolve(`@expo-google-fonts/${font}`));
  }),
  route('GET', '/emoji/*path', anyone, ({ param }) => storedFile(`emoji/${param('path')}`)),
  route('GET', '/storage/*path', anyone, ({ state, param }) => storageReply(state, param('path'))),
];
