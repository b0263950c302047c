import type { Training } from '../learning/types';

export interface SessionGroup {
  id: number;
  title: string;
  seats: number;
  /** One session for each classroom module. */
  sessionIds: number[];
}

/** How the catalog presents a training, and how learners register for it. */
export interface Offer {
  id: number;
  training: Training;
  summary: string;
  keywords: string[];
  skills: string[];
  price?: number;
  isRecommended?: boolean;
  /** Ids of the learner groups that follow it. */
  groupIds?: number[];
  nbReviews?: number;
  /** Adds a program, a presentation, rules and a video. */
  hasMedia?: boolean;
  isClosed?: boolean;
  needsApproval?: boolean;
  /** Registration is for one of these periods, in days from today. */
  periods?: { id: number; firstDay: number; lastDay: number }[];
  sessionGroups?: SessionGroup[];
  prerequisiteIds?: number[];
}
