import { Platform } from 'react-native';

/** Where the two phones look different. The browser looks like Android. */
export const PLATFORM_LOOK = Platform.select({
  ios: {
    tabBarHeight: { plain: 48, notched: 80 },
    touchLockColor: 'transparent',
    headerTextButtonWidth: undefined,
    selectedHourFontSize: 16,
    browserIcon: 'safari',
    bottomTabsHeight: 48,
    hasOwnCardTransitions: true,
    waitingPageTop: 20,
  } as const,
  default: {
    tabBarHeight: { plain: 59, notched: 59 },
    touchLockColor: 'rgba(0, 0, 0, 0.1)',
    headerTextButtonWidth: 80,
    selectedHourFontSize: 24,
    browserIcon: 'chrome',
    bottomTabsHeight: 60,
    hasOwnCardTransitions: false,
    waitingPageTop: 60,
  } as const,
});
