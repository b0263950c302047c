import type { ById } from '#/modules/learning';

/** A top-level comment or a reply. */
export type StepComment = {
  parentCommentId: number | null;
  commentId: number;
  /** HTML. */
  commentContent?: string;
  commentDate?: string;
  userDisplayName?: string;
  userFirstname?: string;
  userLastname?: string;
  userPicture?: string | null;
  /** The number of replies on the server. */
  nbComments?: number;
  subCommentsList?: number[];
  subCommentsLoaded?: boolean;
  subCommentsLoading?: boolean;
};

export type StepCommentsEntry = { list: number[]; items: ById<StepComment>; lastFetchDate?: number };

export type CommentWithReplies = StepComment & { subComments: StepComment[] };
