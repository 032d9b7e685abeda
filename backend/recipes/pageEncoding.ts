/** Returns the character encoding that the server or the beginning of the page names. */
function charsetOf(body: Uint8Array, contentType: string) {
  const start = Buffer.from(body.subarray(0, 4096)).toString('latin1');
  return [contentType, start]
    .map(text => text.match(/charset\s*=\s*["']?([\w-]+)/i)?.[1])
    .find(name => name && isCharset(name));
}

function isCharset(name: string) {
  try {
    return Boolean(new TextDecoder(name));
  } catch {
    return false;
  }
}

/**
 * Returns the text of a page. Without a named encoding, it is mostly UTF-8, and otherwise old and in the
 * encoding of Windows.
 */
export function textOf(body: Uint8Array, contentType: string) {
  const charset = charsetOf(body, contentType);
  if (charset) return new TextDecoder(charset).decode(body);
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(body);
  } catch {
    return new TextDecoder('windows-1252').decode(body);
  }
}
