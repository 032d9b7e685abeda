/** Decodes a token's payload. It doesn't check the signature, which only the issuer can do. */
export function parseJwt(token: string): Record<string, unknown> {
  const payload = token.split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
  const bytes = Uint8Array.from(atob(payload), character => character.charCodeAt(0));
  return JSON.parse(new TextDecoder().decode(bytes));
}

/**
 * Returns the id of the user to whom a session token belongs, or null if the token can't be read.
 */
export function userIdIn(token?: string | null) {
  try {
    return (parseJwt(token ?? '').sub as string | undefined) ?? null;
  } catch {
    return null;
  }
}
