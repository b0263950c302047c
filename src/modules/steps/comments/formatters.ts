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

export const toCollection = (comments: StepComment[]) => ({
  list: comments.map(({ commentId }) => commentId),
  items: Object.fromEntries(comments.map(comment => [comment.commentId, comment])),
});

export const formatComments = (response: CommentResponse[] | null) =>
  toCollection(
    (response ?? []).map(entry => ({ ...formatComment(entry), nbComments: Number(entry.nbComments ?? 0) })),
  );

export const formatSubcomments = (response: CommentResponse[] | null) =>
  toCollection(
    (response ?? []).map(entry => ({
      ...formatComment(entry),
      parentCommentId: Number(entry.commentIdParent),
    })),
  );
