import { join } from 'node:path';

export const STORAGE = join(__dirname, '../storage');

/** Aliases: files that are served under more than one path. */
export const storedElsewhere: Record<string, string> = {
  'recordings/73186254/season-opening/archive.mp4': 'videos/fitting-a-boot.mp4',
  'documents-preprod/team-briefing.mp4': 'videos/fitting-a-boot.mp4',
  'documents-preprod/listening-to-customers.mp3': 'videos/listening-to-customers.mp3',
  'screencasts-preprod/till-walkthrough.webm': 'videos/fitting-a-boot.webm',
};
