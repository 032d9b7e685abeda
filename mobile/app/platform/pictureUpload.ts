import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

/** Saves a copy as JPEG that fits into the given size, and returns its local address. */
export async function resizePicture(picture: string, maxWidth: number, maxHeight: number) {
  const original = await ImageManipulator.manipulate(picture).renderAsync();
  const { width, height } = original;
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) };
  const fitting = ImageManipulator.manipulate(original).resize(size);
  // JPEG has no transparency. Only browsers support `extent`, and without it transparent parts
  // would become black.
  fitting.extent?.({ ...size, backgroundColor: 'white' });
  const { uri } = await (await fitting.renderAsync()).saveAsync({
    compress: 1,
    format: SaveFormat.JPEG,
  });
  return uri;
}

/** Uploads a local file to a signed address. Throws when that fails. */
export async function putFile(file: string, signedAddress: string) {
  // On phones, a blob would be sent as Base64 text.
  const bytes = await (await fetch(file)).arrayBuffer();
  const { ok, status } = await fetch(signedAddress, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/octet-stream' },
    body: bytes,
  });
  if (!ok) throw new Error(`The upload was answered with status ${status}`);
}
