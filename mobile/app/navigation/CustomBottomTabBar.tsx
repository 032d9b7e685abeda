import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { TabActions, useIsFocused } from '@react-navigation/native';
import { Component, memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { SecondTapCatcher } from '../components/buttons/SecondTapCatcher';
import { InStepsAtStart } from '../components/waiting/AfterFirstFrame';
import { whenIdle } from '../components/waiting/lazyComponent';
import { setTabRef, type TabBar } from '../core/navigation/tabBar';
import { FIRST_SCREENS, type TabName } from '../core/navigation/tabs';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../core/theme/colors';
import { getVisibleOptions } from '../pantry/selection/productOptionsCards';
import { keyboard } from '../platform/keysAndFocus/keyboard';
import { PLATFORM_STYLES } from '../platform/screen/platformStyles';
import { nextTurn } from '../platform/startUp/workInSlices';
import { loadScreens } from './lazyScreens';
import { TABS, TabIcon } from './tabs';

export const TAB_BAR = 'tabBar';

/** Loads a tab's first screen before it opens. If that fails, the screen itself tries again. */
const prepare = (tab: TabName) => loadScreens(FIRST_SCREENS[tab]).catch(() => {});

/** Loads what people often press next, once the opened tab has nothing else to do. */
async function prepareNext(tab: TabName) {
  if (tab !== 'Shop') return;
  await prepare(tab);
  await whenIdle();
  await loadScreens('CompareCartsContainer').catch(() => {});
}

type ButtonProps = { tab: TabName; isCurrent: boolean; onPress: (tab: TabName) => void };

/** Memoized, because every navigation renders the bar again, but rarely changes a button. */
const TabButton = memo(({ tab, isCurrent, onPress }: ButtonProps) => (
  <TouchableOpacity
    accessibilityRole="tab"
    aria-selected={isCurrent}
    activeOpacity={0.7}
    delayPressIn={0}
    onPress={() => {
      onPress(tab);
      prepareNext(tab);
    }}
    onPressIn={() => prepare(tab)}
    style={styles.tab}
  >
    <View style={styles.icon}>
      <TabIcon isCurrent={isCurrent} tab={tab} />
    </View>
    <Text style={[styles.label, { color: isCurrent ? THEME_GREEN : TEXT_DARK }]}>
      {TABS[tab].label}
    </Text>
  </TouchableOpacity>
));

/** The buttons for selected products cover the tabs, and go with a tap. */
const TabTapCatcher = () => (
  <SecondTapCatcher
    after={Object.keys(useSelector(getVisibleOptions)).length}
    catchesAll={!useIsFocused()}
  />
);

type State = { visible: boolean; isTyping: boolean };

/**
 * The tab bar at the bottom. Flows show and hide it through `getTabRef`. While the user types, the
 * screen needs its room.
 */
export class CustomBottomTabBar extends Component<BottomTabBarProps, State> implements TabBar {
  state = { visible: true, isTyping: false };

  private stopFollowingKeyboard?: () => void;

  componentDidMount() {
    setTabRef(this);
    this.stopFollowingKeyboard = keyboard.onHeightChange(height =>
      this.setState({ isTyping: height > 0 }),
    );
    // Many press SHOP as soon as they see it, and until then a weak phone has no pause.
    nextTurn().then(() => prepare('Shop'));
  }

  componentDidUpdate(_: BottomTabBarProps, { visible }: State) {
    // Tells the toasts, which leave room for the tab bar.
    if (visible !== this.state.visible) setTabRef(this);
  }

  componentWillUnmount() {
    this.stopFollowingKeyboard?.();
    setTabRef(undefined);
  }

  showTabBar = () => this.setVisible(true);
  hideTabBar = () => this.setVisible(false);
  setVisible = (visible: boolean) => this.setState({ visible });
  isVisible = () => this.state.visible;

  press = (tab: TabName) => {
    const { navigation, state } = this.props;
    const route = state.routes.find(({ name }) => name === tab);
    if (!route) return;
    const isCurrent = state.routes[state.index] === route;

    const defaultHandler = () => {
      // When the current tab is pressed, its stack receives this event and returns to its first
      // screen.
      navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
      if (!isCurrent) {
        navigation.dispatch({ ...TabActions.jumpTo(route.name), target: state.key });
      }
    };
    const openScreens = route.state?.routes.length ?? 1;
    TABS[tab].onPress({ isCurrent, openScreens, defaultHandler });
  };

  render() {
    if (!this.state.visible || this.state.isTyping) return null;
    const { insets, state } = this.props;
    return (
      <View
        accessibilityRole="tablist"
        nativeID={TAB_BAR}
        style={[
          styles.bar,
          {
            height: PLATFORM_STYLES.bottomTabsHeight + insets.bottom,
            paddingBottom: insets.bottom,
          },
        ]}
      >
        <InStepsAtStart>
          {state.routes.map(({ key, name }, position) => (
            <TabButton
              isCurrent={state.index === position}
              key={key}
              onPress={this.press}
              tab={name as TabName}
            />
          ))}
        </InStepsAtStart>
        <TabTapCatcher />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  bar: {
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: StyleSheet.hairlineWidth,
    flexDirection: 'row',
  },
  tab: { alignItems: 'center', flex: 1, justifyContent: 'center' },
  icon: { alignItems: 'center', height: 32, justifyContent: 'center', width: 60 },
  label: { fontFamily: 'Lato-Black', fontSize: 8 },
});
