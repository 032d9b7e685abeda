import { open, readFile, writeFile } from 'node:fs/promises';
import { crc32 } from 'node:zlib';

// A photo may tell where it was taken. The application removes that before it sends one, but others
// may not, and a photo can be seen before it is encoded anew.

/** In a JPEG, all notes of the camera stand in front of the picture, in up to so many bytes. */
const MOST_BYTES = 128 * 1024;

/** The entry that leads to the place. */
const PLACE = 0x8825;
const BYTES_OF_ENTRY = 12;
/** The bytes of a value by its type. Up to four bytes stand in the entry itself. */
const BYTES_OF_VALUE = [0, 1, 1, 2, 4, 8, 1, 1, 2, 4, 8, 4, 8];

/**
 * Overwrites the place in the notes that begin at `start`, so that everything else stays where it is.
 * Throws if they are broken.
 */
function erase(photo: Buffer, start: number) {
  const isLittleEndian = photo.toString('latin1', start, start + 2) === 'II';
  const short = (at: number) => (isLittleEndian ? photo.readUInt16LE(at) : photo.readUInt16BE(at));
  const long = (at: number) => (isLittleEndian ? photo.readUInt32LE(at) : photo.readUInt32BE(at));
  const entriesAt = (list: number) =>
    Array.from({ length: short(list) }, (_, place) => list + 2 + place * BYTES_OF_ENTRY);

  const place = entriesAt(start + long(start + 4)).find(entry => short(entry) === PLACE);
  if (place === undefined) return;
  const list = start + long(place + 8);
  const entries = entriesAt(list);
  for (const entry of entries) {
    const bytes = (BYTES_OF_VALUE[short(entry + 2)] ?? 0) * long(entry + 4);
    const value = start + long(entry + 8);
    if (bytes > 4) photo.fill(0, value, value + bytes);
  }
  photo.fill(0, list, list + 2 + entries.length * BYTES_OF_ENTRY);
}

const MARK = 'Exif\0\0';

async function eraseInJpeg(path: string) {
  const file = await open(path, 'r+');
  try {
    const { buffer, bytesRead } = await file.read(Buffer.alloc(MOST_BYTES), 0, MOST_BYTES, 0);
    const photo = buffer.subarray(0, bytesRead);
    const marked = photo.indexOf(MARK, 0, 'latin1');
    if (marked >= 0) erase(photo, marked + MARK.length);
    await file.write(photo, 0, bytesRead, 0);
  } finally {
    await file.close();
  }
}

/**
 * PNG and WebP files consist of chunks, each with its length and name. The notes can be in any of them,
 * and other programs repeat them as a text.
 */
async function eraseInChunks(path: string, isPng: boolean) {
  const photo = await readFile(path);
  try {
    for (let at = isPng ? 8 : 12; at + 8 < photo.length; ) {
      const [name, bytes] = isPng
        ? [at + 4, photo.readUInt32BE(at)]
        : [at, photo.readUInt32LE(at + 4)];
      const [start, end] = [at + 8, at + 8 + bytes];
      const kind = photo.toString('latin1', name, name + 4);
      const isText = ['tEXt', 'zTXt', 'iTXt', 'XMP '].includes(kind);
      if (isText) photo.fill(' ', start, end);
      if (/exif/i.test(kind)) {
        const isMarked = photo.toString('latin1', start, start + MARK.length) === MARK;
        erase(photo, isMarked ? start + MARK.length : start);
      }
      if (isPng) photo.writeUInt32BE(crc32(photo.subarray(name, end)), end);
      at = end + (isPng ? 4 : bytes % 2);
    }
  } finally {
    // Behind the picture, there may be anything.
    await writeFile(path, photo);
  }
}

/** Removes the place from the notes of a photo. */
export async function erasePlace(path: string, contentType: string) {
  try {
    if (contentType === 'image/jpeg') await eraseInJpeg(path);
    if (contentType === 'image/png') await eraseInChunks(path, true);
    if (contentType === 'image/webp') await eraseInChunks(path, false);
  } catch (error) {
    // Nobody can read a place in broken notes, either.
    if (!(error instanceof RangeError)) throw error;
  }
}
