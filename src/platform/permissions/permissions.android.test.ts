import { PermissionsAndroid, Platform } from 'react-native';

import { permissions } from './index';

const { CAMERA, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;

it.each([
  { level: 32, asked: [CAMERA, WRITE_EXTERNAL_STORAGE], answers: ['granted', 'denied'] },
  { level: 33, asked: [CAMERA], answers: ['granted', 'granted'] },
])('requests storage only where the system can grant it ($level)', async ({ level, asked, answers }) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(level);
  const request = jest
    .spyOn(PermissionsAndroid, 'requestMultiple')
    .mockResolvedValue({ [CAMERA]: 'granted', [WRITE_EXTERNAL_STORAGE]: 'never_ask_again' } as never);
  expect(await permissions.request(['camera', 'photoLibrary'])).toEqual(answers);
  expect(request).toHaveBeenCalledWith(asked);
});
