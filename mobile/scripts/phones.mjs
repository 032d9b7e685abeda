// Makes the Android and iOS projects. Xcode and Gradle read the settings again when they build, but
// don't know the shell's variables. So the settings are written into a file in which Expo also
// looks for them there.
import { execFileSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { mistakeInRelease, refuseMistakesIn } from '../../backend/core/settingMistakes.ts';
import { storeForms } from '../storeForms.ts';

process.chdir(join(import.meta.dirname, '..'));

// Gradle, Xcode and Expo would each look in another folder.
for (const name of ['LARDERIX_ANDROID_KEY', 'LARDERIX_GOOGLE_SERVICES_FILE']) {
  if (process.env[name]) process.env[name] = resolve(process.env.INIT_CWD ?? '', process.env[name]);
}

refuseMistakesIn(process.env);
for (const system of ['Android', 'iOS']) {
  const mistake = mistakeInRelease(process.env, system);
  if (mistake) console.warn(`No release for ${system} can be built: ${mistake}`);
}

const settings = Object.entries(process.env).filter(
  ([name]) => name.startsWith('LARDERIX_') && name !== 'LARDERIX_ANDROID_KEY_PASSWORD',
);

/** In such files, "$" begins the name of another variable. */
function line([name, value]) {
  const quote = value.includes("'") ? '"' : "'";
  return `${name}=${quote}${value.replaceAll('$', '\\$')}${quote}\n`;
}

writeFileSync('.env.local', settings.map(line).join(''), { mode: 0o600 });
process.env.EXPO_OFFLINE = '1';
process.env.EXPO_NO_DOTENV = '1';
execFileSync('expo', ['prebuild', '--clean', '--no-install'], { stdio: 'inherit' });

const { default: config } = await import('../app.config.ts');
const { analyticsToken, crashReportDsn, apiLocation, websiteUrl = apiLocation } = config.extra;
const has = { analytics: !!analyticsToken, crashReports: !!crashReportDsn };
writeFileSync('store-forms.md', storeForms(has, websiteUrl && new URL(websiteUrl).origin));
console.log('\nWhat both stores ask about users’ data is answered in mobile/store-forms.md.');
