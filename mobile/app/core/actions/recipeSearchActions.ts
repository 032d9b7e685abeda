import { forFilterSlice } from './filterAction';

export const RECIPE_SEARCH_TERM_RESET = 'RECIPE_SEARCH_TERM_RESET';
export const SUBMIT_RECIPE_SEARCH = 'SUBMIT_RECIPE_SEARCH';

export const searchTermReset = (slice = '') => ({ type: RECIPE_SEARCH_TERM_RESET + slice });
export const submitSearch = forFilterSlice<string>(SUBMIT_RECIPE_SEARCH);
