import { type ServerList, type Text, valuesOf } from '#/core/api/values';
import { stripQueryString } from '#/core/media/fileUtils';

export type NewsResponse = { url?: Text; title?: Text; description?: Text; img?: Text };

export type NewsItem = {
  link?: Text;
  title?: Text;
  description?: Text;
  image: string;
  /** Only the dashboard media has a type; news entries are always images. */
  type?: 'image' | 'gif' | 'video';
};

/** A blank response means that there is no news. */
export const formatNews = (news: ServerList<NewsResponse>): NewsItem[] =>
  valuesOf(news).map(({ url, title, description, img }) => ({
    link: url,
    title,
    description,
    image: img ?? '',
  }));

export const formatDashboardMedia = (url: string): NewsItem => {
  const path = stripQueryString(url).toLowerCase();
  if (/(jpe?g|png|webp)$/.test(path)) return { image: url, type: 'image' };
  return { image: url, type: path.endsWith('gif') ? 'gif' : 'video' };
};
