type EmbedUrl = string | false;

const findId = (address: string, patterns: readonly RegExp[]) => {
  for (const pattern of patterns) {
    const id = pattern.exec(address)?.[1];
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
const VIMEO = [/vimeo\.com\/(\d+)/];
const TED = [/https:\/\/www\.ted\.com\/talks\/([\w-]+)/];

export const formatYouTubeUrl = (address: string): EmbedUrl => {
  const id = findId(address, YOUTUBE);
  return id !== undefined && `https://www.youtube.com/embed/${id}`;
};

export const formatDailymotionUrl = (address: string): EmbedUrl => {
  const id = findId(address, DAILYMOTION);
  return id !== undefined && `https://www.dailymotion.com/embed/video/${id}`;
};

export const formatVimeoUrl = (address: string): EmbedUrl => {
  const id = findId(address, VIMEO);
  return id !== undefined && `https://player.vimeo.com/video/${id}`;
};

export const formatTedUrl = (address: string): EmbedUrl => {
  const talk = findId(address, TED);
  const language = /[?&]language=([^&#]+)/.exec(address)?.[1];
  return talk !== undefined && `https://embed.ted.com/talks/${language ? `lang/${language}/` : ''}${talk}`;
};

/** Converts a known video page URL to its embed URL. Other URLs are unchanged. */
export const formatVideoUrl = (address: string) =>
  formatYouTubeUrl(address) ||
  formatDailymotionUrl(address) ||
  formatVimeoUrl(address) ||
  formatTedUrl(address) ||
  address;
