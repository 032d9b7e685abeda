import { getLevelsDeep, type NavigationTree, shouldHideTabs } from './navigationState';

type Screen = { name: string; params?: object };

/** Returns a state in which Shop is the current tab, with the given screens in its stack. */
const inShop = (screens: Screen[], otherTab: object = {}): NavigationTree => ({
  index: 0,
  routes: [
    {
      name: 'TabNavWithPlan',
      state: {
        index: 1,
        routes: [
          { name: 'Plan', params: otherTab },
          { name: 'Shop', state: { index: screens.length - 1, routes: screens } },
          { name: 'Pantry' },
        ],
      },
    },
  ],
});

const list = { name: 'ShoppingListContainer' };
const hiding = { name: 'CartContainer', params: { hideTabNav: true } };

test.each([
  ['nothing asks for it', [list], undefined],
  ['the screen under the current one asks for it', [list, hiding, { name: 'About' }], true],
  [
    'a later screen wants the bar',
    [hiding, { name: 'About', params: { hideTabNav: false } }],
    false,
  ],
  [
    'that later screen is not to be asked',
    [hiding, { name: 'About', params: { hideTabNav: false, ignoreHideTabs: true } }],
    true,
  ],
])('the tab bar hides: %s', (_, screens, hides) => {
  expect(shouldHideTabs(inShop(screens))).toBe(hides);
});

test('the options of a deeper screen override those of another tab', () => {
  expect(shouldHideTabs(inShop([list], { hideTabNav: true }))).toBe(true);
  const showing = { name: 'About', params: { hideTabNav: false } };
  expect(shouldHideTabs(inShop([list, showing], { hideTabNav: true }))).toBe(false);
});

test('the depth is the number of screens below, in whichever tab', () => {
  expect(getLevelsDeep(inShop([list]))).toBe(0);
  expect(getLevelsDeep(inShop([list, hiding, hiding]))).toBe(2);
  expect(getLevelsDeep(undefined)).toBe(0);
});
