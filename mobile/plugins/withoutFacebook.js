const { withPodfile } = require('expo/config-plugins');

// The other half of `react-native.config.js`: Facebook's package also has a part that Expo links.
// On iPhones, it would run at every start and try to report that to Facebook.

const LINK_EXPO = 'use_expo_modules!\n';

module.exports = config =>
  withPodfile(config, mod => {
    const { contents } = mod.modResults;
    if (!contents.includes(LINK_EXPO)) throw new Error('Expo links its modules in another way');
    const link = "use_expo_modules!(exclude: ['react-native-fbsdk-next'])\n";
    mod.modResults.contents = contents.replace(LINK_EXPO, link);
    return mod;
  });
