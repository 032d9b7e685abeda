const { existsSync, readFileSync } = require('node:fs');
const { join } = require('node:path');
const { parseEnv } = require('node:util');

// `pod install` and Gradle don't know the settings with which `npm run phones` has made the
// projects.
const file = join(__dirname, '.env.local');
const stored = existsSync(file) ? parseEnv(readFileSync(file, 'utf8')) : {};
const { LARDERIX_FACEBOOK_APP_ID, LARDERIX_FACEBOOK_CLIENT_TOKEN, LARDERIX_ANALYTICS_TOKEN } = {
  ...stored,
  ...process.env,
};

// Without both keys, nobody can sign in with Facebook, so its package isn't built into the
// application.
const hasFacebook = LARDERIX_FACEBOOK_APP_ID && LARDERIX_FACEBOOK_CLIENT_TOKEN;

const notFor = (...systems) => ({
  platforms: Object.fromEntries(systems.map(system => [system, null])),
});

module.exports = {
  dependencies: {
    // It measures the memory, which iPhones manage themselves. Apple would ask about its location
    // functions.
    'react-native-device-info': notFor('ios'),
    ...(!LARDERIX_ANALYTICS_TOKEN && { 'mixpanel-react-native': notFor('android', 'ios') }),
    ...(!hasFacebook && { 'react-native-fbsdk-next': notFor('android', 'ios') }),
  },
};
