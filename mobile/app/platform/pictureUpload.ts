import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

/** Makes a JPEG copy that fits within the given pixels and returns its local address. */
export async function resizePicture(picture: string, maxWidth: number, maxHeight: number) {
  const original = await ImageManipulator.manipulate(picture).renderAsync();
  const { width, height } = original;
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) };
  const fitting = ImageManipulator.manipulate(original).resize(size);
  // A JPEG can't be transparent. Only the browser knows this operation, and would turn it black.
  fitting.extent?.({ ...size, backgroundColor: 'white' });
  const { uri } = await (await fitting.renderAsync()).saveAsync({
    compress: 1,
    format: SaveFormat.JPEG,
  });
  return uri;
}

/** Sends a local file to a signed address; throws unless it was stored. */
export async function putFile(file: string, signedAddress: string) {
  // The phone would pass a blob on as Base64 text.
  const bytes = await (await fetch(file)).arrayBuffer();
  const { ok, status } = await fetch(signedAddress, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/octet-stream' },
    body: bytes,
  });
  if (!ok) throw new Error(`The upload was answered with status ${status}`);
}
