import { withinTime } from '../services/withinTime';

const LONGEST_UPLOAD_MS = 120_000;

/** Uploads a local file to a signed address. Throws when that fails. */
export async function putFile(file: string, signedAddress: string) {
  const picture = await fetch(file);
  // The system may have deleted it. A phone then answers with a text that says so.
  if (!picture.ok) throw new Error('The picture is gone');
  // On phones, a blob would be sent as Base64 text.
  const bytes = await picture.arrayBuffer();
  const { ok, status } = await withinTime(LONGEST_UPLOAD_MS, signal =>
    fetch(signedAddress, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/octet-stream' },
      body: bytes,
      signal,
    }),
  );
  if (!ok) throw new Error(`The upload was answered with status ${status}`);
}
