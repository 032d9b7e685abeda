/** A smaller row costs less to send than to recognise. */
const FEWEST_FIELDS = 6;

function hash(text: string) {
  let result = 7;
  for (let index = 0; index < text.length; index++) {
    result = Math.imul(result ^ text.charCodeAt(index), 0x01000193);
  }
  return result ^ (result >>> 15);
}

// The same few names stand in every row.
const hashesOfNames = new Map<string, number>();

function hashOfName(name: string) {
  const known = hashesOfNames.get(name);
  if (known !== undefined) return known;
  const made = hash(name);
  hashesOfNames.set(name, made);
  return made;
}

const mixed = (first: number, second: number) => {
  const product = Math.imul(first ^ second, 0x2c1b3c6d);
  return product ^ (product >>> 13);
};

/**
 * Calls `visit` for the rows of all lists in an answer, each with its fingerprint: rows that have the
 * same one are equal. Both sides of the contract know rows by it, so that none has to be sent twice.
 */
export function forEachRow(answer: unknown, visit: (row: unknown, fingerprint: string) => void) {
  function hashOf(value: unknown): number {
    if (typeof value === 'string') return hash(value);
    if (Array.isArray(value)) {
      let total = value.length;
      for (const entry of value) {
        const own = hashOf(entry);
        const row = entry?.node ?? entry;
        if (row?.id && Object.keys(row).length >= FEWEST_FIELDS) {
          visit(entry, `${row.id}.${(own >>> 0).toString(36)}`);
        }
        total = mixed(total, own);
      }
      return total;
    }
    if (value === null || typeof value !== 'object') return hash(`${value} `);
    // A sum, as the order of the fields differs between the two sides.
    let total = 0;
    for (const [name, field] of Object.entries(value)) {
      if (name !== '__typename') total = (total + mixed(hashOfName(name), hashOf(field))) | 0;
    }
    return total;
  }
  hashOf(answer);
}
