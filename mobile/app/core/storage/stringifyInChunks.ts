import { isAppInBg } from '../../platform/services/appState';
import { workInSlices } from '../../platform/startUp/workInSlices';

/** Short enough for a press not to be held up, even on a slow phone. */
const LONGEST_TURN_MS = 4;
const PIECE_LENGTH = 30_000;

/** Deeper objects are small enough to become text at once. */
const DEPTH_OF_RECORDS = 5;

/** Each part of the text is made when it is asked for. */
function* jsonParts(value: unknown, depth = DEPTH_OF_RECORDS): Generator<string> {
  if (depth === 0 || value === null || typeof value !== 'object') {
    yield JSON.stringify(value ?? null);
    return;
  }
  const isList = Array.isArray(value);
  yield isList ? '[' : '{';
  let separator = '';
  for (const [name, part] of Object.entries(value)) {
    // A missing field must not come back as null, which would mean that there is nothing.
    if (part === undefined && !isList) continue;
    yield separator + (isList ? '' : `${JSON.stringify(name)}:`);
    yield* jsonParts(part, depth - 1);
    separator = ',';
  }
  yield isList ? ']' : '}';
}

/**
 * Like `JSON.stringify` for a large object that nobody changes: the application answers presses
 * meanwhile.
 */
export async function stringifyInChunks(value: object) {
  // In the background nobody presses, and a closing page has no time left.
  if (isAppInBg()) return [JSON.stringify(value)];
  const pieces: string[] = [];
  let piece = '';
  function* steps() {
    for (const part of jsonParts(value)) {
      yield () => {
        piece += part;
        if (piece.length < PIECE_LENGTH) return;
        pieces.push(piece);
        piece = '';
      };
    }
  }
  await workInSlices(steps(), LONGEST_TURN_MS);
  return [...pieces, piece];
}
