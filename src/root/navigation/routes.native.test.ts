import { readdirSync } from 'node:fs';

import { routeParents } from '#/core/navigation/routes';
import { signedOutRoutes } from '#/root/navigation/screens';
import { signedInRoutes } from '#/root/navigation/signedInScreens';

import { inspectRoute } from '../../../tests/routes/inspectRoute';
import type { RouteSample } from '../../../tests/routes/types';
import { startTestSandbox } from '../../../tests/unit/sandbox';

const SAMPLES_DIRECTORY = `${process.cwd()}/tests/routes/samples`;

const features = readdirSync(SAMPLES_DIRECTORY).map(file => ({
  feature: file.replace(/\.ts$/, ''),
  samples: jest.requireActual<{ samples: RouteSample[] }>(`${SAMPLES_DIRECTORY}/${file}`).samples,
}));

startTestSandbox();

it('has a sample for every route', () => {
  const covered: string[] = features
    .flatMap(({ samples }) => samples)
    .flatMap(({ route }) => [route, ...(routeParents[route] ?? [])]);
  const routes = Object.keys({ ...signedInRoutes, ...signedOutRoutes, ...routeParents });
  expect(routes.filter(route => !covered.includes(route))).toEqual([]);
});

describe.each(features)('$feature:', ({ samples }) => {
  const cases = samples.map(sample => [[sample.route, sample.label].join(' ').trim(), sample] as const);

  it.each(cases)('%s mounts without device faults', async (_title, sample) => {
    expect(await inspectRoute(sample)).toEqual([]);
  });
});
