import {
  ACTIVE_FILTER_BUTTON_STYLE,
  ACTIVE_FILTER_BUTTON_STYLE_REMOVE,
  ACTIVE_FILTER_BUTTON_TEXT_STYLE,
  FILTER_BUTTON_STYLE,
  FILTER_BUTTON_TEXT_STYLE,
  getFilterButtonStyle,
  getFilterButtonTextStyle,
} from './filterChips';

test.each([
  ['Diet', ['Vegan', 'Keto'], 'Keto', ACTIVE_FILTER_BUTTON_STYLE],
  ['Diet', null, 'Keto', FILTER_BUTTON_STYLE],
  ['Sort By', 'Newest', 'Newest', ACTIVE_FILTER_BUTTON_STYLE],
  ['Disliked Ingredients', ['7'], '7', ACTIVE_FILTER_BUTTON_STYLE_REMOVE],
  ['Time', 31, 31, ACTIVE_FILTER_BUTTON_STYLE],
  ['Time', 31, 61, FILTER_BUTTON_STYLE],
  ['Price Per Serving', 5, [2, 5], ACTIVE_FILTER_BUTTON_STYLE],
  ['Price Per Serving', 2, [2, 5], FILTER_BUTTON_STYLE],
  ['No Substitutes', [true], true, FILTER_BUTTON_STYLE],
])('%s: %p chosen, the chip for %p', (group, current, value, style) => {
  expect(getFilterButtonStyle(current, value, group)).toBe(style);
  expect(getFilterButtonTextStyle(current, value, group)).toBe(
    style === FILTER_BUTTON_STYLE ? FILTER_BUTTON_TEXT_STYLE : ACTIVE_FILTER_BUTTON_TEXT_STYLE,
  );
});
