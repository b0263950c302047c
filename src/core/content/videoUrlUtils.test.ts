import { formatVideoUrl } from './videoUrlUtils';

const YOUTUBE = 'https://www.youtube.com/embed/a_B-3';
const DAILYMOTION = 'https://www.dailymotion.com/embed/video/x8m2';
const VIMEO = 'https://player.vimeo.com/video/76979871';

it.each([
  ['https://youtube.com/watch?list=PL1&index=2&v=a_B-3&t=4', YOUTUBE],
  ['http://www.youtube.com/tv#/watch/?v=a_B-3', YOUTUBE],
  ['http://youtu.be/a_B-3?t=4', YOUTUBE],
  ['https://www.youtube.com/v/a_B-3', YOUTUBE],
  ['https://www.dailymotion.com/video/x8m2_boots', DAILYMOTION],
  ['https://dai.ly/x8m2', DAILYMOTION],
  ['https://vimeo.com/76979871', VIMEO],
  ['https://vimeo.com/76979871/90e6d75118?share=copy', `${VIMEO}?h=90e6d75118`],
  ['https://vimeo.com/76979871/likes', VIMEO],
  ['https://www.ted.com/talks/ann_on-boots?language=fr', 'https://embed.ted.com/talks/lang/fr/ann_on-boots'],
  ['https://www.ted.com/talks/ann_on-boots?language=&a=1', 'https://embed.ted.com/talks/ann_on-boots'],
])('converts %s to an embed URL', (url, embedded) => {
  expect(formatVideoUrl(url)).toBe(embedded);
});

it.each([
  'youtu.be/a_B-3',
  'https://vimeo.com/channels/boots',
  'https://www.youtube.com/watch?list=PL1&preview=1',
  'https://documents.storage.example.net/fitting-a-boot.mp4',
  YOUTUBE,
  DAILYMOTION,
  VIMEO,
])('leaves %s unchanged', url => {
  expect(formatVideoUrl(url)).toBe(url);
});
