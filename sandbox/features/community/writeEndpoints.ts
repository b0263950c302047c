/*
 * Serves the endpoints that change the community: posting, editing, deleting, reacting, marking as
 * read and opening direct talks. Handlers first resolve the talk or message through the model,
 * which refuses outsiders, then validate the fields, change the stored objects in place and
 * broadcast the change. The socket id that a client sends along keeps its own connection from
 * receiving the echo. Posting and deleting also alert members, because only those two alter unread
 * counts.
 */
import type { Learner } from '../../data/learners';
import { uploadedFile } from '../../endpoints/uploads';
import { signedIn } from '../../http/access';
import { type Fields, optionalText, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { type Call, route } from '../../http/router';
import { reactions } from './data';
import { messageJson, personJson } from './json';
import { forbidden, markRead, messageOf, openDirectTalk, talkOf } from './model';
import { alertMembers, broadcast, postMessage } from './posting';
import type { Attachment } from './sampleMessages';

type SignedInCall = Call & { learner: Learner };

const fileIdsOf = ({ fileIds = [] }: Fields) => {
  // A request without fileIds counts as an empty list; any other value that is not a list is
  // refused.
  if (!Array.isArray(fileIds)) throw malformed('"fileIds" must be a list');
  return fileIds.map(Number);
};

function toAttachment({ state, learner }: SignedInCall, id: number): Attachment {
  const { learnerId, path, type, url } = uploadedFile(state, id);
  // An upload can be attached only by the learner who uploaded it, and only from the community
  // folder.
  if (learnerId !== learner.id || path !== 'community/') throw malformed(`File ${id} cannot be attached`);
  // Whatever is not an image is treated as a video, the only other attachment type.
  return { id, url, type: type.startsWith('image/') ? 'image' : 'video' };
}

function ownMessageOf({ state, learner }: SignedInCall, messageId: string) {
  const found = messageOf(state, learner, messageId);
  // Comes after messageOf, so a missing message gives 404 and a hidden talk 403 before authorship
  // is looked at.
  if (found.message.authorId !== learner.id) throw forbidden('Only its author can change a message');
  return found;
}

function deleteMessage(call: SignedInCall, messageId: string, socketId?: string) {
  const { message, talk } = ownMessageOf(call, messageId);
  // Flags the message instead of removing it, so answers can still show that it existed. The alert
  // below still finds the right members, because isUnread does not look at this flag.
  message.isDeleted = true;
  alertMembers(call, talk, message, 'delete');
  broadcast(call, talk, 'delete', { id: message.id }, socketId);
  return { success: true };
}

export const writeEndpoints = [
  route('POST', '/communities/postMessage', signedIn, call => {
    const { state, learner, body } = call;
    const talk = talkOf(state, learner, text(body.fields, 'talkId'));
    const answeredId = optionalText(body.fields, 'answeredMessageId');
    const draft = {
      content: text(body.fields, 'messageContent'),
      files: fileIdsOf(body.fields).map(id => toAttachment(call, id)),
      answeredMessageId: answeredId === undefined ? undefined : Number(answeredId),
    };
    // Files alone make a valid message, and so does text alone.
    if (!draft.content && draft.files.length === 0) throw malformed('The message is empty');
    // Undefined passes, as Number.isNaN is true only for NaN itself. All checks stand before
    // postMessage, which notifies others at once.
    if (Number.isNaN(draft.answeredMessageId)) throw malformed('"answeredMessageId" must be an id');
    const message = postMessage(call, talk, draft, optionalText(body.fields, 'socket_id'));
    // The author's copy is built with a viewer id and so includes permissions, unlike the
    // broadcast one.
    return { insertedMessage: messageJson(state, talk, message, learner.id) };
  }),

  route('POST', '/communities/editMessage', signedIn, call => {
    const { fields } = call.body;
    const { message, talk } = ownMessageOf(call, text(fields, 'messageId'));
    const content = text(fields, 'messageContent');
    // An edit can keep or drop files but not add any. With files 20020 and 20021, sending [20021]
    // keeps the second, and sending no fileIds drops both.
    const files = message.files.filter(({ id }) => fileIdsOf(fields).includes(id));
    if (!content && files.length === 0) throw malformed('The message is empty');
    // Changes the stored object itself, which is how the edit reaches later reads.
    Object.assign(message, { content, files, updatedAt: Date.now() });
    broadcast(call, talk, 'edit', { id: message.id, content }, optionalText(fields, 'socketId'));
    return { success: true };
  }),

  route('DELETE', '/communities/deleteMessage/:id', signedIn, call => deleteMessage(call, call.param('id'))),
  route('DELETE', '/communities/deleteMessage/:id/:socketId', signedIn, call =>
    deleteMessage(call, call.param('id'), call.param('socketId')),
  ),

  route('POST', '/communities/reactMessage', signedIn, call => {
    const { state, learner, body } = call;
    const { message, talk } = messageOf(state, learner, text(body.fields, 'message'));
    const socketId = text(body.fields, 'socket_id');
    const reactionId = Number(text(body.fields, 'reaction'));
    if (!reactions.some(({ id }) => id === reactionId)) throw malformed(`There is no reaction ${reactionId}`);

    // Everything except this learner's own use of this reaction. Equal lengths mean there was
    // none, so the request adds it; otherwise it takes it back. On message 2012, where 43 and 104
    // gave reaction 6, a request from 43 leaves one entry and returns false.
    const others = message.reactions.filter(r => r.reactionId !== reactionId || r.userId !== learner.id);
    const reactionStatus = others.length === message.reactions.length;
    message.reactions = reactionStatus ? [...others, { reactionId, userId: learner.id }] : others;
    const user = personJson(learner);
    const event = {
      id: message.id,
      reactId: String(reactionId),
      userId: user.id,
      userRole: user.idrole,
      userAvatar: user.picture,
      userName: user.displayName,
      reactionStatus,
    };
    broadcast(call, talk, 'react', event, socketId);
    return { reactionStatus };
  }),

  route('POST', '/communities/setLastReadMessage', signedIn, ({ state, learner, body: { fields } }) => {
    const talk = talkOf(state, learner, text(fields, 'talkId'));
    markRead(state, learner.id, talk, Number(text(fields, 'messageId')));
    return { success: true };
  }),

  route('POST', '/communities/createDirectMessageTalk', signedIn, ({ state, learner, body: { fields } }) => {
    // Called for its refusal alone: the learner must belong to the talk they come from.
    talkOf(state, learner, text(fields, 'talkId'));
    // Duplicates go first, so "43,43" shrinks to one user and fails the length check instead of
    // opening a talk with oneself.
    const userIds = [...new Set(text(fields, 'userIdsImploded').split(',').map(Number))];
    if (userIds[0] !== learner.id || userIds.length < 2) {
      throw malformed('"userIdsImploded" must list the learner, then the other users');
    }
    // Returns the talk these users already share, if there is one, so repeating the request does
    // not create a second.
    return { talkId: String(openDirectTalk(state, userIds).id) };
  }),
];
