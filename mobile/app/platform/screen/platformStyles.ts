import { Platform, StatusBar } from 'react-native';
import { isIphoneX } from '../settings/deviceFacts';

// On Android, the application reaches under the status bar.
const statusBarHeight = StatusBar.currentHeight ?? 0;

/** Differences between the looks of iOS and Android. Browsers look like Android. */
export const PLATFORM_STYLES = Platform.select({
  ios: {
    toastAboveTabs: isIphoneX ? 80 : 48,
    touchLockColor: 'transparent',
    headerTextButtonWidth: undefined,
    selectedHourFontSize: 16,
    browserIcon: 'safari',
    linksOpenOtherApps: true,
    bottomTabsHeight: 48,
    hasOwnCardTransitions: true,
    zoomsIntoRecipes: Platform.OS === 'ios' && !Platform.isPad,
    waitingPageTop: 20,
    drawsEmojis: false,
    hasNumberedSlider: true,
    pulsesScannedLines: true,
    parallaxHeader: { height: isIphoneX ? 85 : 60, maxHeight: 300 },
    headerTopGap: 0,
    lowestButton: 50,
    productPictures: { minHeight: 0, top: 0 },
  } as const,
  default: {
    toastAboveTabs: 59,
    touchLockColor: 'rgba(0, 0, 0, 0.1)',
    headerTextButtonWidth: 80,
    selectedHourFontSize: 24,
    browserIcon: 'chrome',
    linksOpenOtherApps: false,
    bottomTabsHeight: 60,
    hasOwnCardTransitions: false,
    zoomsIntoRecipes: false,
    waitingPageTop: 60,
    drawsEmojis: true,
    hasNumberedSlider: false,
    pulsesScannedLines: false,
    parallaxHeader: { height: 60 + statusBarHeight, maxHeight: 300 + statusBarHeight },
    headerTopGap: 5,
    lowestButton: 10,
    productPictures: { minHeight: 330, top: 20 },
  } as const,
});
