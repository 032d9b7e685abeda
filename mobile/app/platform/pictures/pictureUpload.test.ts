import { putFile } from './pictureUpload';

test.each([
  [200, true],
  [403, false],
])('an upload answered with %i counts as stored: %s', async (status, stored) => {
  const fetchFile = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async (_, options) =>
      options?.method === 'PUT' ? new Response('', { status }) : new Response('bytes'),
    );
  const sent = putFile('file://photo.jpg', 'https://put');
  await (stored ? expect(sent).resolves.toBeUndefined() : expect(sent).rejects.toThrow('403'));
  fetchFile.mockRestore();
});
