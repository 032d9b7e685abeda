import type { Maybe } from './maybe';

/** Decodes a token's payload. It doesn't check the signature, which only the issuer can do. */
export function parseJwt(token: string): Record<string, unknown> {
  const payload = token.split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
  const bytes = Uint8Array.from(atob(payload), character => character.charCodeAt(0));
  return JSON.parse(new TextDecoder().decode(bytes));
}

const LOCAL_RUN = String.raw`[^<>()[\]\\.,;:\s@"]+`;
const LOCAL_RUN_WITHOUT_PLUS = String.raw`[^<>()[\]\\.,;:\s@"+]+`;
const DOMAIN = String.raw`(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})`;
const emailPattern = (firstRun: string) =>
  new RegExp(String.raw`^(${firstRun}(\.${LOCAL_RUN})*|".+")@${DOMAIN}$`);

const EMAIL = emailPattern(LOCAL_RUN);
const STORE_CONNECTION_EMAIL = emailPattern(LOCAL_RUN_WITHOUT_PLUS);

export const isValidEmail = (value: unknown) => EMAIL.test(String(value).toLowerCase());

/** Some retailers refuse addresses such as "ann+shop@example.com". */
export const isValidEmailStoreConnection = (value: unknown) =>
  STORE_CONNECTION_EMAIL.test(String(value).toLowerCase());

export const capitalize = (text: string) =>
  text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

export const capitalizeEveryWordInString = (text: string) =>
  text.replace(/[\p{L}\p{N}_]\S*/gu, capitalize);

/** Returns a text such as "milk, eggs and flour". */
export const enumerate = (names: readonly string[]) =>
  names.length > 1 ? `${names.slice(0, -1).join(', ')} and ${names.at(-1)}` : (names[0] ?? '');

/** Shortens a title after a whole word, or within a word when there is no blank. */
export function shortenTitle(text: Maybe<string>, maxLength: number) {
  if (!text) return '';
  if (text.length <= maxLength) return text;
  const cut = text.slice(0, maxLength);
  const lastBlank = cut.lastIndexOf(' ');
  return lastBlank > 0 ? cut.slice(0, lastBlank) : cut;
}

export const shortenTitleWithDots = (text: string, maxLength = 20) =>
  text.length > maxLength ? `${text.slice(0, maxLength)}...` : text;

export const escapeRegex = (text: string) => text.replace(/[-/\\^$*+?.()|[\]{}]/g, '\\$&');
