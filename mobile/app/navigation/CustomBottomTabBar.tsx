import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { TabActions } from '@react-navigation/native';
import { Component } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { setTabRef, type TabBar } from '../core/navigation/tabBar';
import { TEXT_DARK, THEME_GREEN } from '../core/theme/colors';
import { PLATFORM_LOOK } from '../platform/look';
import type { TabName } from './routeTables';
import { ScreenTapCatcher } from './ScreenTapCatcher';
import { TABS, TabIcon } from './tabs';

export const TAB_BAR = 'tabBar';

/** The tab bar at the bottom. Flows show and hide it through `getTabRef`. */
export class CustomBottomTabBar
  extends Component<BottomTabBarProps, { visible: boolean }>
  implements TabBar
{
  state = { visible: true };

  componentDidMount() {
    setTabRef(this);
  }

  componentDidUpdate(_: BottomTabBarProps, { visible }: { visible: boolean }) {
    // Tells the toasts, which leave room for the tab bar.
    if (visible !== this.state.visible) setTabRef(this);
  }

  componentWillUnmount() {
    setTabRef(undefined);
  }

  showTabBar = () => this.setVisible(true);
  hideTabBar = () => this.setVisible(false);
  setVisible = (visible: boolean) => this.setState({ visible });
  isVisible = () => this.state.visible;

  renderTab = (route: BottomTabBarProps['state']['routes'][number], position: number) => {
    const { navigation, state } = this.props;
    const tab = route.name as TabName;
    const { label, onPress } = TABS[tab];
    const isCurrent = state.index === position;
    const color = isCurrent ? THEME_GREEN : TEXT_DARK;

    const defaultHandler = () => {
      // When the current tab is pressed, its stack receives this event and returns to its first
      // screen.
      navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
      if (!isCurrent) {
        navigation.dispatch({ ...TabActions.jumpTo(route.name), target: state.key });
      }
    };

    return (
      <TouchableOpacity
        accessibilityRole="tab"
        aria-selected={isCurrent}
        activeOpacity={0.7}
        key={route.key}
        onPress={() =>
          onPress({ isCurrent, openScreens: route.state?.routes.length ?? 1, defaultHandler })
        }
        style={styles.tab}
      >
        <View style={styles.icon}>
          <TabIcon isCurrent={isCurrent} tab={tab} />
        </View>
        <Text style={[styles.label, { color }]}>{label}</Text>
      </TouchableOpacity>
    );
  };

  render() {
    if (!this.state.visible) return null;
    const { insets, state } = this.props;
    return (
      <View
        accessibilityRole="tablist"
        nativeID={TAB_BAR}
        style={[
          styles.bar,
          { height: PLATFORM_LOOK.bottomTabsHeight + insets.bottom, paddingBottom: insets.bottom },
        ]}
      >
        {state.routes.map(this.renderTab)}
        <ScreenTapCatcher />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  bar: {
    backgroundColor: 'white',
    borderTopColor: '#E4E7EC',
    borderTopWidth: StyleSheet.hairlineWidth,
    flexDirection: 'row',
  },
  tab: { alignItems: 'center', flex: 1, justifyContent: 'center' },
  icon: { alignItems: 'center', height: 32, justifyContent: 'center', width: 60 },
  label: { fontFamily: 'Lato-Black', fontSize: 8 },
});
