import { randomUUID } from 'node:crypto';
import type { Learner } from '../../data/learners';
import { serverDate } from '../../dates';
import { anyone, signedIn } from '../../http/access';
import { type Fields, oneOf, optionalText } from '../../http/fields';
import { escapeHtml, page } from '../../http/page';
import { cursorPage } from '../../http/paging';
import { dayRangeTest } from '../../http/ranges';
import { Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { nameOf } from '../../learners';
import { featureState } from '../../state';
import { documentsOf, type LegalDocument } from './data';

/** By the secret in each download URL. */
const downloads = featureState(() => new Map<string, { document: LegalDocument; learner: Learner }>());

const notFound = () => new Refusal('There is no such document', { status: 404 });

const matching = (query: Fields) => {
  const search = optionalText(query, 'search')?.trim().toLowerCase() ?? '';
  const isInRange = dayRangeTest(query, 'createddate');
  const hasId = (name: string, owner?: { id: number }) =>
    query[name] === undefined || query[name] === String(owner?.id);
  return ({ type, training, path, sentAt }: LegalDocument) =>
    [type.title, training?.title, path?.name].some(text => text?.toLowerCase().includes(search)) &&
    hasId('training', training) &&
    hasId('path', path) &&
    hasId('type', type) &&
    isInRange(sentAt);
};

const toJson = ({ id, type, training, path, sentAt }: LegalDocument) => ({
  id: String(id),
  type: type.name,
  trainingTitle: training?.title ?? null,
  trainingPathTitle: path?.name ?? null,
  sendingDate: serverDate(sentAt),
});

const distinct = <Item>(items: (Item | undefined)[]) =>
  [...new Set(items)].filter(item => item !== undefined);

const filtersOf = (documents: LegalDocument[]) => ({
  trainings: distinct(documents.map(({ training }) => training)).map(({ id, title }) => ({ id, title })),
  path: distinct(documents.map(({ path }) => path)).map(({ id, name }) => ({ id, name })),
  types: distinct(documents.map(({ type }) => type)).map(({ id, name }) => ({ id, name })),
});

export const legalDocumentsEndpoints = [
  route('GET', '/documents/mobile/getAllMyDocuments', signedIn, ({ learner, query }) => {
    oneOf(query, 'sort', ['createddate']);
    const all = documentsOf(learner);
    const found = all.filter(matching(query));
    if (oneOf(query, 'order', ['asc', 'desc']) === 'asc') found.reverse();
    return { ...cursorPage(query, found, toJson), filters: filtersOf(all) };
  }),
  route('GET', '/documents/downloadDocument/:id', signedIn, ({ state, learner, param }) => {
    const document = documentsOf(learner).find(({ id }) => String(id) === param('id'));
    if (!document) throw notFound();
    const secret = randomUUID();
    downloads(state).set(secret, { document, learner });
    return { url: `{{origin}}/front/documents/${secret}` };
  }),
  route('GET', '/front/documents/:secret', anyone, ({ state, param }) => {
    const download = downloads(state).get(param('secret'));
    if (!download) throw notFound();
    const { document, learner } = download;
    const lines = [
      document.training?.title ?? document.path?.name ?? 'All stores',
      `Issued by Tindral to ${nameOf(learner)} on ${serverDate(document.sentAt).slice(0, 10)}.`,
      `Reference ${document.id}`,
    ];
    return page(document.type.title, lines.map(line => `<p>${escapeHtml(line)}</p>`).join(''));
  }),
];
