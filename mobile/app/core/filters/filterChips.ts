import { WORD_FIELDS, WORD_FILTERS } from 'backend/schema/words';
import type { TextStyle, ViewStyle } from 'react-native';
import { RANGES } from '../actions/rangeFilters';
import { WARNING_RED } from '../theme/colors';

// Screens compare a chip's style with ACTIVE_FILTER_BUTTON_STYLE to find out whether it is
// selected, so the functions below must return these very objects.
export const FILTER_BUTTON_STYLE: ViewStyle = {
  minHeight: 30,
  borderRadius: 40,
  borderWidth: 1.5,
  borderColor: '#666',
  backgroundColor: 'white',
  alignItems: 'center',
  justifyContent: 'center',
};
export const ACTIVE_FILTER_BUTTON_STYLE: ViewStyle = {
  ...FILTER_BUTTON_STYLE,
  borderColor: '#066FA5',
  backgroundColor: '#066FA5',
};
export const ACTIVE_FILTER_BUTTON_STYLE_REMOVE: ViewStyle = {
  ...FILTER_BUTTON_STYLE,
  borderColor: WARNING_RED,
  backgroundColor: WARNING_RED,
};
export const FILTER_BUTTON_TEXT_STYLE: TextStyle = {
  color: '#666',
  fontFamily: 'Lato-Black',
  fontSize: 12,
  lineHeight: 14,
};
export const ACTIVE_FILTER_BUTTON_TEXT_STYLE: TextStyle = {
  ...FILTER_BUTTON_TEXT_STYLE,
  color: 'white',
};

function isFilterActive(current: unknown, value: unknown) {
  if (typeof current === 'string') return current.includes(String(value));
  return Array.isArray(current) && current.includes(value);
}

/** Options are ranges or only upper limits. */
const isRangeActive = (current: unknown, option: unknown) =>
  current === (Array.isArray(option) ? option[1] : option);

const ACTIVE_RULES: Record<string, (current: unknown, value: unknown) => boolean> = {
  ...Object.fromEntries(WORD_FIELDS.map(field => [WORD_FILTERS[field].type, isFilterActive])),
  ...Object.fromEntries(RANGES.map(({ type }) => [type, isRangeActive])),
  'Sort By': isFilterActive,
  'Nutrient Content': isFilterActive,
  'Other Certifications': isFilterActive,
  Ingredient: isFilterActive,
  Diet: isFilterActive,
  Allergens: isFilterActive,
  'Disliked Ingredients': isFilterActive,
};

export const isChipActive = (current: unknown, value: unknown, group: string) =>
  ACTIVE_RULES[group]?.(current, value) ?? false;

export function getFilterButtonStyle(current: unknown, value: unknown, group: string) {
  if (!isChipActive(current, value, group)) return FILTER_BUTTON_STYLE;
  return group === 'Disliked Ingredients'
    ? ACTIVE_FILTER_BUTTON_STYLE_REMOVE
    : ACTIVE_FILTER_BUTTON_STYLE;
}

export function getFilterButtonTextStyle(current: unknown, value: unknown, group: string) {
  return isChipActive(current, value, group)
    ? ACTIVE_FILTER_BUTTON_TEXT_STYLE
    : FILTER_BUTTON_TEXT_STYLE;
}
