import * as lists from '../components/lists/ListScrollRegistry';
import {
  onPantryTabPress,
  onPlanTabPress,
  onProfileTabPress,
  onRecipesTabPress,
  onShopTabPress,
  type TabPress,
} from './tabPress';

test.each([
  ['plan', onPlanTabPress, lists.setPlanListRef, lists.setPlanListYOffset],
  ['shopping list', onShopTabPress, lists.setShopListRef, lists.setShopListYOffset],
  ['pantry', onPantryTabPress, lists.setPurchasesListRef, lists.setPurchasesListYOffset],
  ['recipes', onRecipesTabPress, lists.setRecipesListRef, lists.setRecipesListYOffset],
  ['profile', onProfileTabPress, lists.setProfileListRef, lists.setProfileListYOffset],
])(
  'pressing its tab brings the %s back to its top, once its first screen is shown',
  (_, press, mount, scrolled) => {
    const scrollToOffset = jest.fn();
    const defaultHandler = jest.fn();
    const pressTab = (tab: Omit<TabPress, 'defaultHandler'>) => {
      press({ ...tab, defaultHandler });
      return [defaultHandler, scrollToOffset].map(({ mock }) => mock.calls.length);
    };
    mount({ scrollToOffset });
    scrolled({ nativeEvent: { contentOffset: { x: 0, y: 400 } } } as never);
    expect(pressTab({ isCurrent: false, openScreens: 1 })).toEqual([1, 0]);
    expect(pressTab({ isCurrent: true, openScreens: 2 })).toEqual([2, 0]);
    expect(pressTab({ isCurrent: true, openScreens: 1 })).toEqual([2, 1]);
    scrolled({ nativeEvent: { contentOffset: { x: 0, y: 0 } } } as never);
    expect(pressTab({ isCurrent: true, openScreens: 1 })).toEqual([3, 1]);
  },
);
