import { renderHook, waitFor } from '@testing-library/react-native';

import { files } from '#/platform/files';

import { useDisplayUri } from './useDisplayUri';

it('returns a loadable URL for a stored file', async () => {
  jest.spyOn(files, 'displayUri').mockImplementation(async uri => `blob:${uri.split('/').at(-1)}`);
  const getFile = (name: string) => `${files.documentDirectory}images/${name}`;
  const { result, rerender } = renderHook(useDisplayUri, { initialProps: getFile('a.png') });
  await waitFor(() => expect(result.current).toBe('blob:a.png'));

  rerender(getFile('b.png'));
  expect(result.current).toBeUndefined();
  await waitFor(() => expect(result.current).toBe('blob:b.png'));

  rerender('https://pictures.example/c.png');
  expect(result.current).toBe('https://pictures.example/c.png');
});
