import { direction } from './index.web';

it('survives a browser that refuses to store anything', () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('No space left', 'QuotaExceededError');
  });
  expect(() => direction.set(false)).not.toThrow();
});
