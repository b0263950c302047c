import { documents } from '../data/documents';
import { anyone } from '../http/access';
import { text } from '../http/fields';
import { page } from '../http/page';
import { Refusal } from '../http/refusal';
import { type Call, route } from '../http/router';
import type { State } from '../state';
import { storageReply } from './files';
import { uploadedDocuments } from './uploads';

const EMBED_LINK_MILLISECONDS = 60_000;

/** This service has its own error format, with no tenant and no "Reason" header. */
const serviceError = (status: number, code: string, message: string) =>
  new Refusal(message, { status, body: { type: 'error', status, code, message }, hasReasonHeader: false });

const accessToken = ({ headers, settings }: Call) => {
  if (headers.authorization !== `Bearer ${settings.documentServiceToken}`) {
    throw serviceError(401, 'unauthorized', 'The access token is missing or wrong');
  }
  return {};
};

const findDocument = (state: State, id: string) => {
  const document = documents[id] ?? uploadedDocuments(state).find(({ boxId }) => boxId === id);
  if (!document) throw serviceError(404, 'not_found', `There is no file ${id}`);
  return document;
};

const representations = (state: State, id: string, hints: unknown) => {
  const wanted = typeof hints === 'string' ? hints : '';
  const entries = findDocument(state, id).renditions.filter(({ representation }) =>
    wanted.includes(`[${representation}`),
  );
  return {
    entries: entries.map(({ representation, state, dimensions }) => ({
      representation,
      properties: dimensions ? { dimensions } : {},
      status: { state },
      content: {
        url_template: `{{origin}}/box/2.0/internal_files/${id}/${representation}/content/{+asset_path}`,
      },
    })),
  };
};

export const documentServiceEndpoints = [
  route('GET', '/box/2.0/files/:id', accessToken, ({ state, param, query, headers }) => {
    const id = param('id');
    const { extension } = findDocument(state, id);
    const fields = new Map<string, () => unknown>([
      ['extension', () => extension],
      ['authenticated_download_url', () => `{{origin}}/box/2.0/files/${id}/content`],
      ['representations', () => representations(state, id, headers['x-rep-hints'])],
      [
        'expiring_embed_link',
        () => ({ url: `{{origin}}/box/embed/${id}/${Date.now() + EMBED_LINK_MILLISECONDS}` }),
      ],
    ]);
    const wanted = text(query, 'fields').split(',');
    return { type: 'file', id, ...Object.fromEntries(wanted.map(name => [name, fields.get(name)?.()])) };
  }),
  route('GET', '/box/2.0/files/:id/content', accessToken, ({ state, param }) =>
    storageReply(state, findDocument(state, param('id')).file),
  ),
  route('GET', '/box/2.0/internal_files/:id/:representation/content/', accessToken, ({ state, param }) => {
    const found = findDocument(state, param('id')).renditions.find(
      ({ representation, state }) => representation === param('representation') && state === 'success',
    );
    if (!found) throw serviceError(404, 'not_found', 'The rendition is not ready');
    return storageReply(state, found.file);
  }),
  route('GET', '/box/embed/:id/:expiry', anyone, ({ state, param }) => {
    if (Number(param('expiry')) < Date.now()) return page('This link has expired', '');
    const { extension, file, pages } = findDocument(state, param('id'));
    if (extension === 'mp4')
      return page('Preview', `<video controls src="{{origin}}/storage/${file}"></video>`);
    if (extension === 'mp3')
      return page('Preview', `<audio controls src="{{origin}}/storage/${file}"></audio>`);
    return page('Preview', pages.map(path => `<img alt="" src="{{origin}}/storage/${path}">`).join('\n'));
  }),
];
