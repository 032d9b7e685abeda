import {
  becameCovered,
  contentChanged,
  countsEachPress,
  ignorePressesFor,
  isSecondTap,
  isStray,
  rememberPress,
  rememberTap,
} from './strayPresses';

const area = { parentElement: null };
const button = { parentElement: area };
const tabs = { parentElement: null };

const at = (time: number) => jest.spyOn(performance, 'now').mockReturnValue(time);

test.each([
  ['the second half of a double tap', 1000, 1020, 1190, true],
  ['the second half, if the screen took a second to open', 1000, 2000, 1190, true],
  ['an impatient press on the screen before', 1000, 2000, 1600, true],
  ['a press right after a slow opening', 1000, 2000, 2001, false],
  ['a new press on a screen that opened at once', 1000, 1020, 1201, false],
])('%s', async (_, firstEnded, changed, secondBegan, isIgnored) => {
  rememberPress(firstEnded);
  at(changed);
  contentChanged(area);
  expect(isStray(button, secondBegan)).toBe(isIgnored);
  // What has not changed can always be pressed.
  expect(isStray(tabs, secondBegan)).toBe(false);
});

test('nothing reacts while a sheet moves, nor what a screen covers', () => {
  at(3000);
  contentChanged(area);
  ignorePressesFor(200);
  expect(isStray(tabs, 3199)).toBe(true);
  expect(isStray(button, 3200)).toBe(false);
  becameCovered(area);
  expect(isStray(button, 5000)).toBe(true);
});

test.each([
  ['a double tap', 150, 4, true],
  ['a quick second press', 200, 0, false],
  ['two thumbs on two rows', 100, 44, false],
])('%s', (_, afterMs, distance, isIgnored) => {
  rememberTap(button, { at: 6000, x: 100, y: 300 });
  const tap = { at: 6000 + afterMs, x: 100, y: 300 + distance };
  expect(isSecondTap(button, tap)).toBe(isIgnored);
});

test('a minus counts each press, but not one that was meant for what was there before or after it', () => {
  const tap = { at: 7000, x: 0, y: 0 };
  const becomesBin = countsEachPress(button);
  rememberTap(tabs, tap);
  expect(isSecondTap(button, tap)).toBe(true);
  rememberTap({ parentElement: button }, tap);
  expect(isSecondTap({ parentElement: button }, tap)).toBe(false);
  becomesBin?.();
  expect(isSecondTap(button, tap)).toBe(true);
});
