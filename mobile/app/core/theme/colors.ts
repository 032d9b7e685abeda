export const AppColors = {
  /** The colour for each substitution level of a household. */
  substitutionColors: {
    1: '#0B85BB',
    2: '#F8C300',
    3: '#FD8E1F',
    4: '#FB1B38',
    5: '#999999',
  } as Record<number, string>,
};

/** Main actions, and everything that is selected or done. */
export const THEME_GREEN = '#11CD86';
/** Small green text, which would be too light in the green of the buttons. */
export const GREEN_TEXT = '#0B7A52';
/** Behind what is selected or done. */
export const GREEN_GROUND = '#E7F8F0';
/** Actions that delete or report something. */
export const WARNING_RED = '#F70044';

/** Text and icons. */
export const TEXT_DARK = '#333';
/** Explanations, counts and dates. */
export const TEXT_SOFT = '#667085';
/** Arrows, placeholders, and what is done or disabled. */
export const FAINT_GRAY = '#98A2B3';
/** Borders of buttons and fields, and marks that aren't set. */
export const CONTROL_GRAY = '#D0D5DD';
/** Lines between rows and around cards. */
export const LINE_GRAY = '#EEE';
/** Behind notes, headings and pictures that are still loading. */
export const GROUND_GRAY = '#F2F4F7';
/** Darkens what lies behind a dialog or white text. */
export const VEIL = 'rgba(0, 0, 0, 0.5)';
