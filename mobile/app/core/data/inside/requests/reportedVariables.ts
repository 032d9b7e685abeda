const TELLS_NO_SECRET = /^(ids?|step|status)$|(Ids?|Uuid|Type|Status|Step)$/;

/**
 * Reports leave the device. So they contain numbers, flags and ids, but no typed text, no
 * passwords, tokens or codes, and no answers of retailers.
 */
export function reportedVariables(value: unknown, name = ''): unknown {
  if (Array.isArray(value)) return value.map(entry => reportedVariables(entry, name));
  if (value && typeof value === 'object') {
    return Object.fromEntries(
      Object.entries(value).map(([key, entry]) => [key, reportedVariables(entry, key)]),
    );
  }
  return typeof value === 'string' && !TELLS_NO_SECRET.test(name) ? '[text]' : value;
}
