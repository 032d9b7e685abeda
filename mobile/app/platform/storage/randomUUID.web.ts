/** Browsers only offer `crypto.randomUUID` at addresses with https, and on this machine itself. */
export function randomUUID() {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  // These bits say that the rest is random.
  bytes[6] = (bytes[6] & 0x0f) | 0x40;
  bytes[8] = (bytes[8] & 0x3f) | 0x80;
  const digits = Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
