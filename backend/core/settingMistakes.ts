import { existsSync } from 'node:fs';
import { isIP } from 'node:net';
import { join } from 'node:path';

// What can be wrong with the settings of the server and of the phones. No sentence repeats
// a password or a key.

type Settings = Record<string, string | undefined>;

/** Each setting and what it must be. */
type Rule = { isRight: (value: string) => boolean; mustBe: string; isSecret?: boolean };

const addressWith = (protocols: string[], value: string) => {
  const address = URL.parse(value);
  return address && protocols.includes(address.protocol) && address.hostname ? address : null;
};

const isWebAddress = (value: string) => addressWith(['https:', 'http:'], value) !== null;

/** The address of a whole web site, such as "https://larder.example.com". */
const isOrigin = (value: string) =>
  isWebAddress(value) && new URL(value).origin === value.replace(/\/$/, '').toLowerCase();

const isMailAddress = (value: string) => /^[^\s@<>,]+@[^\s@<>,]+$/.test(value);

/**
 * In a password, "/", "?" and "#" would end the name of the server, and the rest would
 * count as something else.
 */
function isMailServer(value: string) {
  const address = addressWith(['smtp:', 'smtps:'], value);
  if (!address || /@/.test(address.pathname + address.search + address.hash)) return false;
  return !/%(?![\dA-F]{2})/i.test(address.username + address.password);
}

const all = (isRight: (value: string) => boolean) => (value: string) =>
  value.split(',').every(part => isRight(part.trim()));

const isNumberUpTo = (most: number) => (value: string) =>
  /^\d+$/.test(value) && Number(value) <= most;

/**
 * The contract has a number here, and the application reads it as a version again. "2.10" would
 * arrive as 2.1, so that versions 2.2 to 2.9 could still be used.
 */
const arrivesAsVersion = (value: string) =>
  /^\d+(\.\d+)?$/.test(value) && String(Number(value)) === value.replace(/\.0$/, '');

const WEB_ADDRESS: Rule = {
  isRight: isWebAddress,
  mustBe: 'a web address that begins with https:// or http://',
};
const MAIL_ADDRESS: Rule = {
  isRight: isMailAddress,
  mustBe: 'a mail address, such as you@example.com',
};
const APPLE_TEAM: Rule = {
  isRight: value => /^[A-Z\d]{10}$/.test(value),
  mustBe: 'the id of a team at Apple, such as ABCDE12345',
};

const RULES: Record<string, Rule> = {
  PORT: { isRight: isNumberUpTo(65_535), mustBe: 'a number up to 65535' },
  PUBLIC_URL: {
    isRight: isOrigin,
    mustBe: 'the address that people open, without a path, such as https://larder.example.com',
  },
  TRUSTED_PROXIES: {
    isRight: all(value => isIP(value) > 0),
    mustBe: 'IP addresses, separated by commas, such as 127.0.0.1',
  },
  WEB_ORIGINS: {
    isRight: all(value => value === '*' || (isOrigin(value) && !value.endsWith('/'))),
    mustBe: 'addresses without a path, separated by commas, such as https://larder.example.com',
  },
  MIN_VERSION: {
    isRight: arrivesAsVersion,
    mustBe: 'a version with one point at most, and no 0 at its end, such as 2.9 or 2.11',
  },
  SMTP_URL: {
    isRight: isMailServer,
    mustBe:
      'an address such as smtps://name:password@mail.example.com. In the name and the password, write %2F for “/”, %23 for “#”, %3F for “?”, %40 for “@”, %3A for “:” and %25 for “%”',
    isSecret: true,
  },
  MAIL_SENDER: {
    isRight: value => isMailAddress(value.replace(/^.*<(.*)>$/, '$1')),
    mustBe: 'a sender such as Larderix <larder@example.com>',
  },
  REPORTS_TO: MAIL_ADDRESS,
  APPLE_PUSH_URL: WEB_ADDRESS,
  OPEN_FOOD_FACTS_URL: WEB_ADDRESS,
  ANDROID_FINGERPRINTS: {
    isRight: all(value => /^([\dA-F]{2}:){31}[\dA-F]{2}$/i.test(value)),
    mustBe:
      'SHA-256 fingerprints, separated by commas. Each has 32 pairs of digits, such as 3F:A0:…',
  },
  APPLE_TEAM_ID: APPLE_TEAM,

  LARDERIX_API_LOCATION: {
    isRight: value => isWebAddress(value) && new URL(value).pathname === '/graphql',
    mustBe: 'the server’s address with /graphql, such as https://larder.example.com/graphql',
  },
  LARDERIX_WEBSITE_URL: WEB_ADDRESS,
  LARDERIX_IOS_STORE_PAGE: WEB_ADDRESS,
  LARDERIX_CRASH_REPORT_DSN: { ...WEB_ADDRESS, isSecret: true },
  LARDERIX_SUPPORT_EMAIL: MAIL_ADDRESS,
  LARDERIX_APPLICATION_ID: {
    isRight: value => /^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/i.test(value),
    mustBe: 'a name of letters, digits and points, such as com.example.larder',
  },
  LARDERIX_VERSION: {
    isRight: value => /^\d+(\.\d+){0,2}$/.test(value),
    mustBe: 'a version such as 1.0.0',
  },
  LARDERIX_BUILD_NUMBER: {
    // Google accepts no greater one.
    isRight: value => isNumberUpTo(2_100_000_000)(value) && Number(value) > 0,
    mustBe: 'a whole number from 1 to 2100000000',
  },
  LARDERIX_APPLE_TEAM: APPLE_TEAM,
};

/** Settings that do nothing without others. */
const TOGETHER: Record<string, string[]> = {
  APPLE_KEY: ['APPLE_KEY_ID', 'APPLE_TEAM_ID'],
  LARDERIX_ANDROID_KEY: ['LARDERIX_ANDROID_KEY_ALIAS'],
};

/** A service for other people needs these. */
const NEEDED_FOR_OTHERS = {
  LARDERIX_SUPPORT_EMAIL: 'It is where people write to with questions about their data.',
  REPORTS_TO: 'It is who reads what users report, such as an offensive review.',
  LEGAL_PAGES: 'It is the folder with your terms of use.',
};

/** Returns a sentence for each setting with which the server or the application wouldn't work. */
export function mistakesIn(settings: Settings) {
  const wrong = Object.entries(RULES).flatMap(([name, { isRight, mustBe, isSecret }]) => {
    const value = settings[name];
    if (!value || isRight(value)) return [];
    return `${name} ${isSecret ? 'is wrong' : `can’t be "${value}"`}. It must be ${mustBe}.`;
  });
  const alone = Object.entries(TOGETHER).flatMap(([name, others]) => {
    const missing = settings[name] ? others.filter(other => !settings[other]) : [];
    return missing.length > 0 ? `${name} also needs ${missing.join(' and ')}.` : [];
  });
  return [...wrong, ...alone];
}

/** Ends a command that would fail with these settings, and says why. */
export function refuseMistakesIn(settings: Settings) {
  const mistakes = mistakesIn(settings);
  if (mistakes.length === 0) return;
  console.error(`\n  ${mistakes.join('\n  ')}\n`);
  process.exit(1);
}

type File = { name: string; path?: string };

/**
 * Without a word, a mistyped path would only be noticed when a message isn't sent or a page is
 * missing.
 */
const unreadable = (files: File[]) =>
  files.flatMap(({ name, path }) =>
    path && !existsSync(path) ? `${name}: there is no file ${path}, or it may not be read.` : [],
  );

/** Returns what a server can start without, but people would miss. */
export const warningsFor = (settings: Settings, isDemo: boolean) => [
  ...unreadable([
    { name: 'FIREBASE_ACCOUNT', path: settings.FIREBASE_ACCOUNT },
    { name: 'APPLE_KEY', path: settings.APPLE_KEY },
    {
      name: 'LEGAL_PAGES',
      path: settings.LEGAL_PAGES && join(settings.LEGAL_PAGES, 'terms-of-use.html'),
    },
  ]),
  ...Object.entries(isDemo ? {} : NEEDED_FOR_OTHERS).flatMap(([name, reason]) =>
    settings[name] ? [] : `${name} is missing. ${reason}`,
  ),
];

/** Returns why phones couldn't use a release with these settings, or why it couldn't be signed. */
export function mistakeInRelease(settings: Settings, system: 'Android' | 'iOS') {
  const address = settings.LARDERIX_API_LOCATION;
  if (!address) return 'LARDERIX_API_LOCATION is missing, so phones wouldn’t find the server.';
  if (!address.startsWith('https:'))
    return 'LARDERIX_API_LOCATION must begin with https://, because phones refuse other addresses.';
  if (!settings.LARDERIX_SUPPORT_EMAIL)
    return `LARDERIX_SUPPORT_EMAIL is missing. ${NEEDED_FOR_OTHERS.LARDERIX_SUPPORT_EMAIL}`;
  if (system === 'iOS') return;
  const names = ['LARDERIX_ANDROID_KEY', 'LARDERIX_GOOGLE_SERVICES_FILE'];
  return unreadable(names.map(name => ({ name, path: settings[name] })))[0];
}
