import { forFilterSlice } from './filterAction';

export const RECIPE_SEARCH_TERM_CHANGED = 'RECIPE_SEARCH_TERM_CHANGED';
export const RECIPE_SEARCH_TERM_SUBMITTED = 'RECIPE_SEARCH_TERM_SUBMITTED';
export const RECIPE_SEARCH_TERM_RESET = 'RECIPE_SEARCH_TERM_RESET';
export const RECIPE_SEARCH_TOGGLED = 'RECIPE_SEARCH_TOGGLED';
export const SUBMIT_RECIPE_SEARCH = 'SUBMIT_RECIPE_SEARCH';

export const searchTermChanged = forFilterSlice<string>(RECIPE_SEARCH_TERM_CHANGED);
export const searchTermSubmitted = forFilterSlice<string>(RECIPE_SEARCH_TERM_SUBMITTED);
export const searchTermReset = (slice = '') => ({ type: RECIPE_SEARCH_TERM_RESET + slice });
export const searchToggled = forFilterSlice<boolean>(RECIPE_SEARCH_TOGGLED);
export const submitSearch = forFilterSlice<string>(SUBMIT_RECIPE_SEARCH);
