import { type LocalFile, toUploadFile } from '#/core/api/uploads';

it.each<[LocalFile, string | undefined, string, string]>([
  [{ uri: 'file:///a.b/1.JPG', name: 'IMG.HEIC', type: 'image' }, 'me', 'me.jpg', 'image/jpeg'],
  [{ uri: 'blob:http://app.example/1', name: 'My #1 pic?.PNG' }, 'me', 'me.png', 'image/png'],
  [{ uri: 'blob:http://app.example/1', mimeType: 'video/mp4;codecs=avc1' }, 'me', 'me.mp4', 'video/mp4'],
  [{ uri: 'content://files/doc.12', name: 'Plan.PDF' }, undefined, 'Plan.PDF', 'application/pdf'],
  [{ uri: 'file:///1.py', name: 'run.py', type: 'text/x-python' }, undefined, 'run.py', 'text/x-python'],
])('names and types the upload of %j', async (file, baseName, name, type) => {
  expect(await toUploadFile(file, baseName)).toMatchObject({ uri: file.uri, name, type });
});
