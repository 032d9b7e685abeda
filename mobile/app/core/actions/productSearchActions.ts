import { forFilterSlice } from './filterAction';

export const PRODUCT_SEARCH_TERM_CHANGED = 'PRODUCT_SEARCH_TERM_CHANGED';
export const PRODUCT_SEARCH_TERM_SUBMITTED = 'PRODUCT_SEARCH_TERM_SUBMITTED';
export const PRODUCT_SEARCH_TERM_RESET = 'PRODUCT_SEARCH_TERM_RESET';
const PRODUCT_SEARCH_TOGGLED = 'PRODUCT_SEARCH_TOGGLED';

// Without a slice, these change the pantry's product search, `productSearchProps`.
export const searchTermChanged = forFilterSlice<string>(PRODUCT_SEARCH_TERM_CHANGED);
export const searchTermSubmitted = forFilterSlice<string>(PRODUCT_SEARCH_TERM_SUBMITTED);
export const searchTermReset = (slice = '') => ({ type: PRODUCT_SEARCH_TERM_RESET + slice });
export const searchToggled = forFilterSlice<boolean>(PRODUCT_SEARCH_TOGGLED);
