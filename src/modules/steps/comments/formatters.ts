import { readList, type ServerList, valuesOf } from '#/core/api/values';
import type { Id } from '#/modules/learning';

import type { StepComment } from './types';

export type CommentResponse = { commentId: Id; commentIdParent?: Id; nbComments?: Id } & Pick<
  StepComment,
  'commentContent' | 'commentDate' | 'userDisplayName' | 'userFirstname' | 'userLastname' | 'userPicture'
>;

const formatComment = (comment: CommentResponse): StepComment => ({
  parentCommentId: null,
  commentId: Number(comment.commentId),
  commentContent: comment.commentContent,
  commentDate: comment.commentDate,
  userDisplayName: comment.userDisplayName,
  userFirstname: comment.userFirstname,
  userLastname: comment.userLastname,
  userPicture: comment.userPicture,
});

const toCollection = (comments: StepComment[]) => ({
  list: comments.map(({ commentId }) => commentId),
  items: Object.fromEntries(comments.map(comment => [comment.commentId, comment])),
});

export const formatComments = (response: ServerList<CommentResponse>) =>
  toCollection(
    readList(response).map(entry => ({ ...formatComment(entry), nbComments: Number(entry.nbComments ?? 0) })),
  );

/** A blank response means that there are no replies. */
export const formatSubcomments = (response: ServerList<CommentResponse>) =>
  toCollection(
    valuesOf(response).map(entry => ({
      ...formatComment(entry),
      parentCommentId: Number(entry.commentIdParent),
    })),
  );
