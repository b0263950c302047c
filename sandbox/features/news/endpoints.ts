import { anyone, signedIn } from '../../http/access';
import { page } from '../../http/page';
import { Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { picture } from '../learning/curriculum/builders';
import { articles } from './articles';

const news: Record<string, object[]> = {
  tindral: articles.map(({ slug, body, ...entry }) => ({
    ...entry,
    url: body ? `{{origin}}/front/news/${slug}` : null,
  })),
  kermoor: [
    {
      title: 'Vos attestations sont disponibles',
      description: 'Retrouvez vos documents de fin de semestre.',
      img: picture('safe-with-data'),
      url: 'https://kermoor.learn.example.com/Account/documents',
    },
  ],
};

const dashboardMedia: Record<string, string> = {
  tindral: picture('tindral-banner'),
  kermoor: '{{origin}}/storage/videos/fitting-a-boot.webm',
};

export const newsEndpoints = [
  route('GET', '/home/mobile/getNews', signedIn, ({ company }) => news[company.subdomain] ?? []),
  route(
    'GET',
    '/mobiles/getDashboardImageOrVideo',
    signedIn,
    ({ company }) => dashboardMedia[company.subdomain],
  ),
  route('GET', '/front/news/:slug', anyone, ({ param }) => {
    const article = articles.find(({ slug }) => slug === param('slug'));
    if (!article?.body) throw new Refusal('There is no such article', { status: 404 });
    return page(article.title, `<img alt="" src="${article.img}">${article.body}`);
  }),
];
