import { documents } from '../../data/documents';
import { anyone } from '../../http/access';
import { text } from '../../http/fields';
import { page } from '../../http/page';
import { Reply } from '../../http/reply';
import { route } from '../../http/router';
import { learnerByAccessToken } from '../../sessions';
import { documentFileOf } from './content';
import { requireStepOfKind } from './contentRoute';

const TABLE_STYLE = `<style>
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 10px 6px; border-bottom: 1px solid #e1ebf0; text-align: start }
  th { background: #f2f7fc; font-size: 14px }
</style>`;

/**
 * The first argument is the header row, each further one a body row. Cells are inserted as they
 * are, without escaping, and nothing checks that the rows have equal lengths.
 */
const table = (head: string[], ...rows: string[][]) => {
  const row = (tag: string, cells: string[]) =>
    `<tr>${cells.map(cell => `<${tag}>${cell}</${tag}>`).join('')}</tr>`;
  return `${TABLE_STYLE}<table>${row('th', head)}${rows.map(cells => row('td', cells)).join('')}</table>`;
};

/**
 * Calls table while the module loads, so table and TABLE_STYLE have to be declared above it. The
 * same holds for SIZE_CHART.
 */
const FORECAST = `<img alt="" src="{{origin}}/storage/pictures/reading-the-weather.jpg">
<p>Lake District, Saturday. A bright start, then a front brings rain and a gale from the south-west.</p>
${table(
  ['At 900 m', 'Wind', 'Air', 'Feels like'],
  ['Morning', '25 km/h', '4 °C', '−1 °C'],
  ['Afternoon', '55 km/h', '2 °C', '−6 °C'],
  ['Evening', '80 km/h', '0 °C', '−10 °C'],
)}
<p><strong>Freezing level:</strong> 1,300 m, falling to 900 m after dark.</p>`;

const SIZE_CHART = table(
  ['Foot (mm)', 'EU', 'UK', 'US men’s'],
  ['235', '37', '4', '5'],
  ['245', '38½', '5½', '6½'],
  ['255', '40', '6½', '7½'],
  ['265', '41½', '7½', '8½'],
  ['275', '43', '9', '10'],
  ['285', '44½', '10', '11'],
);

/**
 * A complete document with its own head and body, so it is sent as a Reply instead of going
 * through page. The black background and the full height let the player fill a frame.
 */
const VIDEO_PLAYER = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Caring for leather</title>
<body style="margin: 0; background: #000">
<video controls playsinline src="{{origin}}/storage/videos/fitting-a-boot.mp4" style="display: block; width: 100%; height: 100vh"></video>
</body>
</html>`;

const documentView = (fileId: string) => {
  // The defaults cover a file id that documents does not list: no extension matches, there are no
  // pages, and the view is an empty string.
  const { extension = '', file = '', pages = [] } = documents[fileId] ?? {};
  if (extension === 'mp4') return `<video controls playsinline src="{{origin}}/storage/${file}"></video>`;
  if (extension === 'mp3') return `<audio controls src="{{origin}}/storage/${file}"></audio>`;
  // Every other extension is shown as its page pictures, in order. The index starts at 0, so the
  // first picture is labelled "Page 1".
  return pages
    .map(
      (path, index) =>
        `<img alt="Page ${index + 1}" src="{{origin}}/storage/${path}" style="outline: 1px solid #e1ebf0">`,
    )
    .join('\n');
};

/** The platform's document page, and the outside sites that sample steps point to. */
export const pageEndpoints = [
  route('GET', '/front/Mobile/document/:id', anyone, ({ state, param, query }) => {
    // The token comes in the query and not in a header, so the route is open to anyone and looks
    // up the learner itself.
    const learner = learnerByAccessToken(state, text(query, 'token'));
    // A token that finds no learner is answered with a readable page, while a step of another kind
    // still throws in requireStepOfKind.
    if (!learner) return page('This document cannot be shown', '<p>Sign in and try again.</p>');
    const { step } = requireStepOfKind(state, learner, param('id'), 'document');
    // Step 11905, for example, maps to file 9005, and documentView renders what documents lists
    // under that id.
    return page(step.title, documentView(documentFileOf(step)));
  }),
  route('GET', '/sites/mountain-forecast', anyone, () => page('Mountain forecast', FORECAST)),
  route('GET', '/sites/size-charts', anyone, () => page('Boot sizes', SIZE_CHART)),
  route(
    'GET',
    '/sites/video-channel/:video',
    anyone,
    () => new Reply(VIDEO_PLAYER, 'text/html; charset=utf-8'),
  ),
];
