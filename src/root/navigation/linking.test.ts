import { storeCustomizations } from '#/kit/theme/customization';

import { startStore } from '../../../tests/unit/runningStore';
import { linking } from './linking';

const routeAt = (url: string) => JSON.stringify(linking.getStateFromPath?.(url)?.routes);
const startWith = (catalogActivated: boolean) =>
  startStore().store.dispatch(storeCustomizations({ activated: true, catalogActivated }));

it("routes a talk through the community's loading screen, and other nested routes directly", () => {
  startWith(true);
  expect(routeAt('/Talk2?talkId=7&boardId=2&entityId=1')).toContain(
    '"screen":"Loading","params":{"talkId":7,"boardId":2,"entityId":1}',
  );
  expect(routeAt('/TrainingsList?catalogSection="favorites"')).toContain('"screen":"TrainingsList"');
  expect(routeAt('/Redirection')).toBeUndefined();
});

it('titles a screen whose link has no title', () => {
  startWith(true);
  expect(routeAt('/TrainingsList?catalogSection=favorites')).toContain('"title":"Catalog"');
  expect(routeAt('/TrainingsList?catalogSection=favorites&title=Mine')).toContain('"title":"Mine"');
});

it('opens no route of a module that the company has switched off', () => {
  startWith(false);
  expect(routeAt('/TrainingsList?catalogSection=favorites')).toBeUndefined();
  expect(routeAt('/Forum')).toBeDefined();
});
