/** A smaller row costs less to send than to recognise. */
const FEWEST_FIELDS = 6;

function hash(text: string, seed: number) {
  let result = seed;
  for (let index = 0; index < text.length; index++) {
    result = Math.imul(result ^ text.charCodeAt(index), 0x01000193);
  }
  return result ^ (result >>> 15);
}

/**
 * Calls `visit` for the rows of all lists in an answer, each with its fingerprint: rows that have the
 * same one are equal. Both sides of the contract know rows by it, so that none has to be sent twice.
 */
export function forEachRow(answer: unknown, visit: (row: unknown, fingerprint: string) => void) {
  // The order of an object's fields makes no difference, as it differs between the two sides.
  function hashOf(value: unknown): number {
    if (Array.isArray(value)) {
      return value.reduce<number>((total, entry) => {
        const own = hashOf(entry);
        const row = entry?.node ?? entry;
        if (row?.id && Object.keys(row).length >= FEWEST_FIELDS) {
          visit(entry, `${row.id}.${(own >>> 0).toString(36)}`);
        }
        return (Math.imul(total, 31) + own) | 0;
      }, value.length);
    }
    if (value === null || typeof value !== 'object') return hash(JSON.stringify(value) ?? '', 7);
    let total = 0;
    for (const [name, field] of Object.entries(value))
      total = (total + hash(name, hashOf(field))) | 0;
    return total;
  }
  hashOf(answer);
}
