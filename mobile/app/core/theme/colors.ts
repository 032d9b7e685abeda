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
/** Actions that delete or report something. */
export const WARNING_RED = '#F70044';
/** Text and icons. */
export const TEXT_DARK = '#333';
/** Explanations, counts and dates. */
export const TEXT_SOFT = '#667085';
/** Lines between rows and around cards. */
export const LINE_GRAY = '#EEE';
