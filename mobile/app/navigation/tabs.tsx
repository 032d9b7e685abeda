import { Image, type ImageSourcePropType } from 'react-native';
import { THEME_GREEN } from '../core/theme/colors';
import type { TabName } from './routeTables';
import {
  onPantryTabPress,
  onPlanTabPress,
  onProfileTabPress,
  onRecipesTabPress,
  onShopTabPress,
  type TabPress,
} from './tabPress';

type Tab = {
  label: string;
  /** Drawn in the colour of the tab's state, unless there is one picture for each. */
  picture: ImageSourcePropType;
  currentPicture?: ImageSourcePropType;
  size: number;
  onPress: (press: TabPress) => void;
};

export const TABS: Record<TabName, Tab> = {
  Plan: {
    label: 'PLAN',
    picture: require('../../assets/icons/tabBar/plan.png'),
    size: 21,
    onPress: onPlanTabPress,
  },
  Shop: {
    label: 'SHOP',
    picture: require('../../assets/icons/shop.png'),
    size: 31,
    onPress: onShopTabPress,
  },
  Pantry: {
    label: 'PANTRY',
    picture: require('../../assets/icons/tabBar/pantry-black.png'),
    currentPicture: require('../../assets/icons/tabBar/pantry-green.png'),
    size: 25,
    onPress: onPantryTabPress,
  },
  Cook: {
    label: 'COOK',
    picture: require('../../assets/icons/tabBar/cook-cutlery-black.png'),
    size: 23,
    onPress: onRecipesTabPress,
  },
  Profile: {
    label: 'PROFILE',
    picture: require('../../assets/icons/profile.png'),
    size: 28,
    onPress: onProfileTabPress,
  },
};

export function TabIcon({ tab, isCurrent }: { tab: TabName; isCurrent: boolean }) {
  const { picture, currentPicture, size } = TABS[tab];
  const tintColor = isCurrent ? THEME_GREEN : '#000';
  return (
    <Image
      resizeMode="contain"
      source={isCurrent && currentPicture ? currentPicture : picture}
      style={[{ height: size, width: size }, !currentPicture && { tintColor }]}
    />
  );
}
