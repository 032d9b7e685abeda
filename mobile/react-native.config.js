const { LARDERIX_FACEBOOK_APP_ID, LARDERIX_FACEBOOK_CLIENT_TOKEN } = process.env;

// Without both keys, nobody can sign in with Facebook, so its package isn't built into the application.
const hasFacebook = LARDERIX_FACEBOOK_APP_ID && LARDERIX_FACEBOOK_CLIENT_TOKEN;

module.exports = {
  dependencies: hasFacebook
    ? {}
    : { 'react-native-fbsdk-next': { platforms: { android: null, ios: null } } },
};
