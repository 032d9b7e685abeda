import { forFilterSlice } from './filterAction';

export const PRODUCT_SEARCH_TERM_SUBMITTED = 'PRODUCT_SEARCH_TERM_SUBMITTED';
export const PRODUCT_SEARCH_TERM_RESET = 'PRODUCT_SEARCH_TERM_RESET';

/** Without a slice, this is the last search for products, which the analytics report. */
export const searchTermSubmitted = forFilterSlice<string>(PRODUCT_SEARCH_TERM_SUBMITTED);
export const searchTermReset = (slice = '') => ({ type: PRODUCT_SEARCH_TERM_RESET + slice });
