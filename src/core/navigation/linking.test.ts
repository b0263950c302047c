/*
 * Checks the state that `linking` builds from addresses: Talk2 becomes Loading with its ids as
 * numbers, TrainingsList keeps its name, and Redirection yields nothing.
 */
import { linking } from './linking';

it("routes a talk through the community's loading screen, and other nested routes directly", () => {
  const routeAt = (url: string) => JSON.stringify(linking.getStateFromPath?.(url)?.routes);
  expect(routeAt('/Talk2?talkId=7&boardId=2&entityId=1')).toContain(
    '"screen":"Loading","params":{"talkId":7,"boardId":2,"entityId":1}',
  );
  expect(routeAt('/TrainingsList?catalogSection="favorites"')).toContain('"screen":"TrainingsList"');
  expect(routeAt('/Redirection')).toBeUndefined();
});
