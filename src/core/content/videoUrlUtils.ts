type EmbedUrl = string | false;

const findId = (url: string, patterns: readonly RegExp[]) => {
  for (const pattern of patterns) {
    const id = pattern.exec(url)?.[1];
    if (id) return id;
  }
  return undefined;
};

const YOUTUBE = [
  /(?:www\.)?youtube\.com\/(?:tv#\/)?watch\/?\?(?:[^&]*&)*v=([\w-]+)/,
  /^https?:\/\/youtu\.be\/([\w-]+)/,
  /www\.youtube\.com\/v\/([\w-]+)/,
];
const DAILYMOTION = [/www\.dailymotion\.com\/video\/([a-zA-Z\d]+)/, /dai\.ly\/([a-zA-Z\d]+)/];
/** An unlisted video has a key behind its number. */
const VIMEO = /vimeo\.com\/(\d+)(?:\/([\da-f]{8,})\b)?/;
const TED = [/https:\/\/www\.ted\.com\/talks\/([\w-]+)/];

const formatYouTubeUrl = (url: string): EmbedUrl => {
  const id = findId(url, YOUTUBE);
  return id !== undefined && `https://www.youtube.com/embed/${id}`;
};

const formatDailymotionUrl = (url: string): EmbedUrl => {
  const id = findId(url, DAILYMOTION);
  return id !== undefined && `https://www.dailymotion.com/embed/video/${id}`;
};

const formatVimeoUrl = (url: string): EmbedUrl => {
  const [, id, key] = VIMEO.exec(url) ?? [];
  return id !== undefined && `https://player.vimeo.com/video/${id}${key ? `?h=${key}` : ''}`;
};

const formatTedUrl = (url: string): EmbedUrl => {
  const talk = findId(url, TED);
  const language = /[?&]language=([^&#]+)/.exec(url)?.[1];
  return talk !== undefined && `https://embed.ted.com/talks/${language ? `lang/${language}/` : ''}${talk}`;
};

/** Converts a known video page URL to its embed URL. Other URLs are unchanged. */
export const formatVideoUrl = (url: string) =>
  formatYouTubeUrl(url) || formatDailymotionUrl(url) || formatVimeoUrl(url) || formatTedUrl(url) || url;
