import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { settings } from './core/settings.ts';
import { outboxFolder } from './messages/outboxFolder.ts';
import { people } from './seed/accounts.ts';

// What the server prints for whoever runs it.

export function printAccounts() {
  // Whoever reads the log mustn't learn a password that somebody has chosen.
  const password = process.env.SEED_PASSWORD ? 'SEED_PASSWORD' : `"${settings.seedPassword}"`;
  console.log(`  Sign in with the password ${password} as`);
  for (const { email, part } of people) console.log(`    ${email.padEnd(30)}${part}`);
}

export function printOutbox() {
  const { smtpUrl, firebaseAccount, appleKey } = settings;
  const stored = [
    !smtpUrl && 'mails',
    !firebaseAccount && 'push messages to Android phones',
    !appleKey && 'push messages to iPhones',
  ].filter(Boolean);
  if (stored.length > 0)
    console.log(`\n  Not sent, but stored in ${outboxFolder}: ${stored.join(', ')}`);
}

/** Without a word, a mistyped path would only be noticed when a message isn't sent or a page is missing. */
function missingFiles() {
  const { firebaseAccount, appleKey, legalPages } = settings;
  const files = {
    FIREBASE_ACCOUNT: firebaseAccount,
    APPLE_KEY: appleKey,
    LEGAL_PAGES: legalPages && join(legalPages, 'terms-of-use.html'),
  };
  return Object.entries(files)
    .filter(([, file]) => file && !existsSync(file))
    .map(([name, file]) => `${name}: there is no file ${file}, or the server may not read it.`);
}

export function warnOfSettings() {
  const warnings = missingFiles();
  // Users are thanked for each report, so somebody should read them.
  if (!settings.isDemo && !settings.reportsTo) {
    warnings.push(
      'Nobody reads what users report. REPORTS_TO is the address to which it is mailed.',
    );
  }
  for (const warning of warnings) console.warn(`\n  ${warning}`);
}
