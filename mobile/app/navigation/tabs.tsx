import type { ReactElement, ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';
import { ShowcaseElement } from '../components/tours/ShowcaseElement';
import type { TabName } from '../core/navigation/tabs';
import type { TourTargetId } from '../core/onboarding/tourNames';
import { THEME_GREEN } from '../core/theme/colors';
import { withBadge } from '../shoppingList/components/withBadge';
import {
  onPantryTabPress,
  onPlanTabPress,
  onProfileTabPress,
  onRecipesTabPress,
  onShopTabPress,
  type TabPress,
} from './tabPress';
import { UserIconWithInfo } from './UserIconWithInfo';

type Tab = {
  label: string;
  /** Drawn in the tab's current colour. */
  picture?: ImageSourcePropType;
  size?: number;
  marginLeft?: number;
  /** Used instead of `picture`. */
  renderIcon?: (isCurrent: boolean) => ReactNode;
  /** Adds a badge with the number of new things in the tab. */
  withBadge?: (icon: ReactElement) => ReactElement;
  onPress: (press: TabPress) => void;
  /** The tab's text in the guided tours, and the place on the icon that they point at. */
  tour?: { id: TourTargetId; tooltipText: string; xOffset: number; yOffset: number };
};

const styles = StyleSheet.create({ face: { borderRadius: 14, height: 28, width: 28 } });

export const TABS: Record<TabName, Tab> = {
  Plan: {
    label: 'PLAN',
    picture: require('../../assets/icons/tabBar/plan.png'),
    size: 21,
    onPress: onPlanTabPress,
    tour: {
      id: 'PLAN_TAB',
      tooltipText: 'Find pre-made meal plans or build your own.',
      xOffset: 12,
      yOffset: 20,
    },
  },
  Shop: {
    label: 'SHOP',
    picture: require('../../assets/icons/shop.png'),
    size: 31,
    marginLeft: 2,
    withBadge,
    onPress: onShopTabPress,
    tour: {
      id: 'SHOP_TAB',
      tooltipText: 'Shopping carts with real-time pricing and inventory at local grocers.',
      xOffset: 15,
      yOffset: 25,
    },
  },
  Pantry: {
    label: 'PANTRY',
    picture: require('../../assets/icons/tabBar/pantry-black.png'),
    size: 25,
    onPress: onPantryTabPress,
  },
  Cook: {
    label: 'COOK',
    picture: require('../../assets/icons/tabBar/cook-cutlery-black.png'),
    size: 23,
    onPress: onRecipesTabPress,
    tour: {
      id: 'COOK_TAB',
      tooltipText: 'That’s the basics for the Pantry! Now let’s find some recipes.',
      xOffset: 15,
      yOffset: 20,
    },
  },
  Profile: {
    label: 'PROFILE',
    renderIcon: isCurrent => <UserIconWithInfo focused={isCurrent} style={styles.face} />,
    onPress: onProfileTabPress,
  },
};

type IconProps = { tab: TabName; isCurrent: boolean };

function PlainIcon({ tab, isCurrent }: IconProps) {
  const { picture, size, marginLeft, renderIcon, tour } = TABS[tab];
  if (renderIcon) return renderIcon(isCurrent);
  const tintColor = isCurrent ? THEME_GREEN : '#000';
  const icon = (
    <Image
      resizeMode="contain"
      source={picture}
      style={{ height: size, marginLeft, tintColor, width: size }}
    />
  );
  if (!tour) return icon;
  return (
    <ShowcaseElement
      {...tour}
      height={30}
      measureDelay={1000}
      tooltipOffsetY={30}
      tooltipPointerOffsetX={-13}
      width={30}
    >
      {icon}
    </ShowcaseElement>
  );
}

export function TabIcon(props: IconProps) {
  const icon = <PlainIcon {...props} />;
  return TABS[props.tab].withBadge?.(icon) ?? icon;
}
