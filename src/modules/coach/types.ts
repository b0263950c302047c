import type { ImageSourcePropType } from 'react-native';

export const attachmentTypes = {
  LEGAL_DOCUMENT: 'legaldocument',
  TRAINING: 'training',
  USER_STATISTICS: 'userstatistics',
} as const;

export type BotStatistics = {
  text?: string;
  /** `icon` is the URL of an SVG image. */
  data: { value: string | number; icon?: string; title: string }[];
};

export type BotAttachment =
  | { attachmentType: 'training'; id: number; title: string; progress?: number; imageUrl?: string }
  | { attachmentType: 'legaldocument'; id: number; title: string; createdDate?: string; downloadUrl?: string }
  | {
      attachmentType: 'userstatistics';
      anyLastWeekStatistics?: BotStatistics;
      anyUpcomingStatistics?: BotStatistics;
    };

export type QuickReply = { title: string; value: string };

export type BotMessage = {
  _id: string;
  text?: string;
  createdAt?: string;
  userId: string;
  quickReplies?: { type: 'radio'; keepIt: false; values: QuickReply[] };
  attachment?: BotAttachment;
};

export type ChatMessage = BotMessage & { user: { _id: string; name: string; avatar?: ImageSourcePropType } };
