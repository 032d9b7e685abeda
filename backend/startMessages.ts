import { warningsFor } from './core/settingMistakes.ts';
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

export function printWarnings() {
  const warnings = warningsFor(process.env, settings.isDemo);
  if (warnings.length > 0) console.warn(`\n  ${warnings.join('\n  ')}`);
}
