/*
 * Lets a signed-in learner share a catalog training by mail or in the community. Two routes list
 * the possible targets, people or talks, and two routes do the sharing. Each route runs the
 * training id through requireOffer and refuses fields outside its own pattern. Recipients are
 * worked out afresh from the state for each call, so the search and the mail route accept the same
 * people. Mails end up in state.mails, while community posts are handed to shareTraining.
 */
import { signedIn } from '../../http/access';
import { type Fields, oneOf, optionalText, text } from '../../http/fields';
import { slicePage } from '../../http/paging';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { nameOf } from '../../learners';
import { peopleOf } from '../community/model';
import { shareTargetsOf, shareTraining } from '../community/posting';
import { type Caller, refuseUnknownFields, requireOffer } from './model';

/** One paragraph of text with line breaks: any other markup means that typed text was not escaped. */
const PARAGRAPH = /^<p>([^<>]|<br>)*<\/p>$/;

/**
 * An empty message passes here without the paragraph check; the mail route refuses it afterwards,
 * the community route hands it on.
 */
const readMessage = (fields: Fields) => {
  const message = text(fields, 'message');
  if (message && !PARAGRAPH.test(message)) throw malformed('The message must be one paragraph of text');
  return message;
};

/**
 * The search is trimmed and compared without regard to case, so a blank search matches every name.
 */
const contains = (name: string, search: string) => name.toLowerCase().includes(search.trim().toLowerCase());

/**
 * The caller is left out, so learners can neither find nor mail themselves.
 */
const recipientsOf = ({ state, learner }: Caller) =>
  peopleOf(state)
    .filter(({ id }) => id !== learner.id)
    .map(person => {
      // People without an account have no match here and get a username and an address derived
      // from their name.
      const account = state.learners.find(({ id }) => id === person.id);
      // NFD splits "é" into "e" and a combining accent, and the replacement then drops the accent
      // along with spaces and hyphens. Without that step the whole letter would vanish.
      const localPart = `${person.firstname}.${person.lastname}`
        .toLowerCase()
        .normalize('NFD')
        .replace(/[^a-z.]/g, '');
      return {
        id: person.id,
        name: nameOf(person),
        username: account?.username ?? localPart,
        email: account?.email || `${localPart}@tindral.example`,
      };
    });

/**
 * The two negations are equal when both fields are filled or both are empty, so either case is
 * refused.
 */
const readTarget = (fields: Fields) => {
  const [talk, user] = [optionalText(fields, 'talk'), optionalText(fields, 'user')];
  if (!talk === !user) throw malformed('Exactly one of "talk" and "user" is needed');
  return talk ? { talkId: Number(talk) } : { userId: Number(user) };
};

export const sharingEndpoints = [
  route('GET', '/users/getPossibleUsersToShareTraining', signedIn, call => {
    refuseUnknownFields(call.query, /^(idtraining|q)$/);
    requireOffer(call.learner, text(call.query, 'idtraining'));
    // The search runs over name and username together, and the last step leaves the email address
    // out of the response.
    return recipientsOf(call)
      .filter(({ name, username }) => contains(`${name} ${username}`, text(call.query, 'q')))
      .map(({ id, name, username }) => ({ id, name, username }));
  }),
  route('POST', '/communities/shareTrainingEmail/:id', signedIn, call => {
    const { fields } = call.body;
    const { id } = requireOffer(call.learner, call.param('id'));
    refuseUnknownFields(fields, /^(subject|message|targets)$/);
    const [subject, html] = [text(fields, 'subject'), readMessage(fields)];
    if (!subject || !html) throw malformed('The subject and the message must not be empty');
    // The whole list is built before any mail is stored, so one unknown target in "43,999" means
    // that nobody gets a mail.
    const mails = text(fields, 'targets')
      .split(',')
      .map(target => {
        // Ids are compared as exact text: in "43, 44" the second target keeps its space and is
        // refused.
        const recipient = recipientsOf(call).find(person => String(person.id) === target);
        if (!recipient) throw malformed(`"${target}" is no user that the training can be shared with`);
        return { to: recipient.email, subject, html, link: `/CatalogTraining?trainingId=${id}` };
      });
    call.state.mails.push(...mails);
    return { success: true };
  }),
  route('GET', '/communities/getBoardsToShare', signedIn, ({ state, learner, query }) => {
    refuseUnknownFields(query, /^(useCursorPagination|training|limit|search|nextCursor)$/);
    oneOf(query, 'useCursorPagination', ['1']);
    text(query, 'nextCursor');
    const { id } = requireOffer(learner, text(query, 'training'));
    // Filtering comes before paging, so a page is filled with matches only.
    const found = shareTargetsOf(state, learner, id).filter(({ displayName }) =>
      contains(displayName, text(query, 'search')),
    );
    const { items, nextCursor } = slicePage(query, found, { size: 'limit', cursor: 'nextCursor' });
    return { usersAndBoards: items, nextCursor };
  }),
  route('POST', '/communities/shareTrainingInCommunity/:id', signedIn, call => {
    const { fields } = call.body;
    const { training } = requireOffer(call.learner, call.param('id'));
    refuseUnknownFields(fields, /^(message|talk|user)$/);
    const shared = {
      trainingId: training.id,
      trainingTitle: training.title,
      trainingImgUrl: training.imageUrl,
      type: training.type,
    };
    // Both readers run before the call itself, so a bad message or target throws before anything
    // is shared.
    shareTraining(call, shared, readMessage(fields), readTarget(fields));
    return { success: true };
  }),
];
