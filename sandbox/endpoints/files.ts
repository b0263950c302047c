import { join } from 'node:path';
import { fonts } from '../data/fonts';
import { STORAGE, storedElsewhere } from '../data/storage';
import { anyone } from '../http/access';
import { Refusal } from '../http/refusal';
import { fileReply, Reply } from '../http/reply';
import { route } from '../http/router';

const notFound = (path: string) => new Refusal(`There is no file ${path}`, { status: 404 });

const storedFile = async (path: string) => {
  const file = join(STORAGE, storedElsewhere[path] ?? path);
  if (!file.startsWith(STORAGE)) throw notFound(path);
  return fileReply(file).catch(() => {
    throw notFound(path);
  });
};

export const fileEndpoints = [
  route('GET', '/static/fonts/:family/:file', anyone, ({ param }) => {
    const font = fonts[`${param('family')}/${param('file')}`];
    if (!font) throw notFound(`${param('family')}/${param('file')}`);
    return fileReply(require.resolve(`@expo-google-fonts/${font}`));
  }),
  route('GET', '/emoji/*path', anyone, ({ param }) => storedFile(`emoji/${param('path')}`)),
  route('GET', '/storage/*path', anyone, ({ state, param }) => {
    const upload = state.uploads.get(param('path'));
    return upload ? new Reply(upload.bytes, upload.type) : storedFile(param('path'));
  }),
];
