import { randomBytes } from 'node:crypto';
import { createReadStream, mkdirSync, renameSync, rmSync } from 'node:fs';
import { open, rename, rm, writeFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { basename, join } from 'node:path';
import { addRow, onceStored, one, run, scalar } from '../database/database.ts';
import { defineTables } from '../database/databaseUpdates.ts';
import { MINUTE_MS } from '../dates/durations.ts';
import { MEGABYTE } from '../diskSpace.ts';
import type { Context, User } from '../graphql/context.ts';
import { callerAddress } from '../limits/callerAddress.ts';
import { mayStorePicture } from '../limits/storage.ts';
import { refuse } from '../refusals/errors.ts';
import { settings } from '../settings.ts';
import { NO_ROOM, type Sender, senderOf, whyNoRoom } from './pictureQuota.ts';
import { erasePlace } from './placeOfPhoto.ts';
import { markedPath } from './staticPictures.ts';

defineTables(`CREATE TABLE uploads (
  name TEXT PRIMARY KEY,
  ticket TEXT UNIQUE,
  ticketExpiresAt INTEGER NOT NULL,
  contentType TEXT,
  -- Only this user can use the picture: whoever could use it could also delete it.
  userId INTEGER,
  -- From where it was sent
  network TEXT,
  region TEXT,
  -- Known as soon as the picture begins to arrive
  bytes INTEGER,
  -- Whether it was encoded anew, or can't be
  isCompact INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX uploadsByUser ON uploads(userId);
CREATE INDEX uploadsByNetwork ON uploads(network)`);

const folder = join(settings.dataDir, 'files');
mkdirSync(folder, { recursive: true });

/** A backup may be made while a picture is written. It leaves out files with this ending. */
const unfinished = (path: string) => `${path}.part`;

const MINUTES_VALID = 15;
export const MOST_BYTES_OF_PICTURE = 10 * MEGABYTE;

/**
 * Returns an address to which the user can send one picture, and the address under which it is then
 * served.
 */
export function expectPicture(context: Context) {
  const { origin } = context;
  const sender = senderOf(context);
  const reason = whyNoRoom(sender, { pictures: 1 });
  if (reason) refuse(reason);
  const name = randomBytes(12).toString('base64url');
  const ticket = randomBytes(24).toString('base64url');
  addRow('uploads', {
    name,
    ticket,
    ticketExpiresAt: Date.now() + MINUTES_VALID * MINUTE_MS,
    ...sender,
  });
  return {
    uploadUrl: `${origin}/uploads/${ticket}`,
    imageUrl: `${origin}/files/${name}`,
  };
}

let whenUsed = (_name: string) => {};

/** `act` is called with the name of a picture that is about to be shown or read. */
export function onPictureUsed(act: typeof whenUsed) {
  whenUsed = act;
}

/** Returns the path of a picture that the user has uploaded, or nothing for any other address. */
export function uploadedPath({ id }: Pick<User, 'id'>, address?: string | null) {
  const name = address?.match(/\/files\/([\w-]+)$/)?.[1];
  const arrived =
    name &&
    one('SELECT 1 FROM uploads WHERE name = ? AND userId = ? AND contentType NOT NULL', name, id);
  if (!arrived) return null;
  onceStored(() => whenUsed(name));
  return `/files/${name}`;
}

/** Puts another form of a picture in its place, unless it was deleted meanwhile. */
export async function replacePicture(name: string, contents: Buffer) {
  const path = join(folder, name);
  // The request that brought the picture may still be clearing up.
  const compact = unfinished(`${path}-compact`);
  await writeFile(compact, contents);
  const isStored = run(
    'UPDATE uploads SET contentType = ?, bytes = ?, isCompact = 1 WHERE name = ?',
    pictureType(contents),
    contents.length,
    name,
  );
  if (isStored) renameSync(compact, path);
  else rmSync(compact);
}

/** Returns from where a picture was sent, which stays known when the server starts again. */
export const regionOfPicture = (path: string) =>
  scalar<string | null>('SELECT region FROM uploads WHERE name = ?', basename(path)) ?? '';

/** Returns the file in which the picture at `path` is stored. */
export const pictureFile = (path: string) => join(folder, basename(path));

/** Deletes a picture that isn't needed any more, such as the photo of a receipt. */
export async function removePicture(path: string) {
  run('DELETE FROM uploads WHERE name = ?', basename(path));
  const file = pictureFile(path);
  // The server may have been stopped while the picture arrived.
  await Promise.all([file, unfinished(file)].map(name => rm(name, { force: true })));
}

/**
 * Pictures on this server are stored by path, because a phone and a browser reach the server by
 * different names.
 */
export const fileAddress = (origin: string, path: string | null) =>
  path?.startsWith('/') ? origin + path : path && markedPath(path);

type Pictured = { imageFile: string };

/** The resolvers of a picture, which was uploaded or comes with the application in /static/. */
export const pictureFields = {
  imageFile: ({ imageFile }: Pictured) =>
    imageFile.startsWith('/') ? null : markedPath(imageFile),
  sourceUrl: ({ imageFile }: Pictured, _: unknown, { origin }: Context) =>
    fileAddress(origin, imageFile.startsWith('/') ? imageFile : `/static/${markedPath(imageFile)}`),
};

/**
 * Recognises a picture by its first bytes, because a name or a header could be wrong. The
 * application turns all other formats into JPEG.
 */
function pictureType(bytes: Buffer) {
  const text = (start: number, end: number) => bytes.toString('latin1', start, end);
  if (text(0, 3) === '\xff\xd8\xff') return 'image/jpeg';
  if (text(0, 8) === '\x89PNG\r\n\x1a\n') return 'image/png';
  if (text(0, 4) === 'RIFF' && text(8, 12) === 'WEBP') return 'image/webp';
  if (text(0, 4) === 'GIF8') return 'image/gif';
  if (text(4, 12) === 'ftypavif') return 'image/avif';
  return null;
}

/**
 * Stores a picture that this server has downloaded or made, and returns its path. Returns nothing
 * if it isn't a picture. One that belongs to a user is deleted with the account.
 */
export async function keepPicture(contents: Buffer, userId?: number) {
  const contentType = pictureType(contents);
  if (!contentType) return null;
  const name = randomBytes(12).toString('base64url');
  const path = join(folder, name);
  await writeFile(unfinished(path), contents);
  await rename(unfinished(path), path);
  const bytes = contents.length;
  addRow('uploads', { name, ticketExpiresAt: Date.now(), contentType, userId, bytes });
  return `/files/${name}`;
}

/** Does the same for a user, unless they have no room for it. */
export async function keepPictureFor(context: Context, contents: Buffer) {
  const sender = senderOf(context);
  const isRoom =
    !whyNoRoom(sender, { bytes: contents.length }) && mayStorePicture(context, contents.length);
  return isRoom ? keepPicture(contents, sender.userId) : null;
}

/**
 * Writes the body to a file as it arrives, and returns its size and first bytes. A body that is too
 * large is read to its end but not stored, because a sender whose connection is closed doesn't see
 * the answer.
 */
async function keepBody(request: IncomingMessage, path: string, mostBytes: number) {
  const file = await open(path, 'w+');
  try {
    let size = 0;
    for await (const part of request) {
      size += part.length;
      if (size <= mostBytes) await file.write(part);
    }
    const { buffer: start } = await file.read(Buffer.alloc(16), 0, 16, 0);
    return { size, start };
  } finally {
    await file.close();
  }
}

export async function receivePicture(
  ticket: string,
  request: IncomingMessage,
  response: ServerResponse,
) {
  const answer = (status: number, text: string) => response.writeHead(status).end(text);
  const expected = one<Sender & { name: string }>(
    'SELECT name, userId, network, region FROM uploads WHERE ticket = ? AND ticketExpiresAt > ?',
    ticket,
    Date.now(),
  );
  if (!expected) return answer(403, 'This address takes no picture any more');
  // Without a length, the picture may become as large as any.
  const length = Number(request.headers['content-length'] ?? MOST_BYTES_OF_PICTURE);
  const most = Math.min(length, MOST_BYTES_OF_PICTURE);
  const caller = { user: { id: expected.userId }, callerAddress: callerAddress(request) };
  const reason =
    whyNoRoom(expected, { bytes: most }) ?? (mayStorePicture(caller, most) ? undefined : NO_ROOM);
  const bytes = reason ? 0 : length;
  run('UPDATE uploads SET ticket = NULL, bytes = ? WHERE name = ?', bytes, expected.name);

  const path = join(folder, expected.name);
  try {
    const { size, start } = await keepBody(
      request,
      unfinished(path),
      reason ? 0 : MOST_BYTES_OF_PICTURE,
    );
    if (size > MOST_BYTES_OF_PICTURE) return answer(413, 'The picture is larger than 10 MB');
    if (reason) return answer(507, reason);
    const contentType = pictureType(start);
    if (!contentType) return answer(415, 'This is not a picture');
    if (contentType === 'image/jpeg') await erasePlace(unfinished(path));
    await rename(unfinished(path), path);
    run('UPDATE uploads SET contentType = ? WHERE name = ?', contentType, expected.name);
    answer(200, '');
  } finally {
    // Comes first, because it also makes room on a full disk.
    await rm(unfinished(path), { force: true });
    run('UPDATE uploads SET bytes = 0 WHERE name = ? AND contentType IS NULL', expected.name);
  }
}

export function serveUpload(name: string, response: ServerResponse) {
  const file = one<{ contentType: string }>(
    'SELECT contentType FROM uploads WHERE name = ? AND contentType NOT NULL',
    name,
  );
  if (!file) return response.writeHead(404).end();
  response.writeHead(200, {
    'content-type': file.contentType,
    'cache-control': 'public, max-age=31536000, immutable',
    'x-content-type-options': 'nosniff',
  });
  return createReadStream(join(folder, name)).pipe(response);
}
