import { PermissionsAndroid, Platform } from 'react-native';

import { permissions } from './index';

const { CAMERA, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;

it.each([
  { level: 28, asked: [CAMERA, WRITE_EXTERNAL_STORAGE], answers: ['granted', 'denied'] },
  { level: 29, asked: [CAMERA], answers: ['granted', 'granted'] },
])('requests storage only where it is needed ($level)', async ({ level, asked, answers }) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(level);
  const request = jest
    .spyOn(PermissionsAndroid, 'requestMultiple')
    .mockResolvedValue({ [CAMERA]: 'granted', [WRITE_EXTERNAL_STORAGE]: 'never_ask_again' } as never);
  expect(await permissions.request(['camera', 'photoLibrary'])).toEqual(answers);
  expect(request).toHaveBeenCalledWith(asked);
});
