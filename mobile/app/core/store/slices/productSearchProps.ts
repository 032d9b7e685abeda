import {
  PRODUCT_SEARCH_TERM_CHANGED,
  PRODUCT_SEARCH_TERM_SUBMITTED,
} from '../../actions/productSearchActions';

type ProductSearchPropsState = { searchTerm: string; submittedSearchTerm: string };

const INITIAL_STATE: ProductSearchPropsState = { searchTerm: '', submittedSearchTerm: '' };

type Answered = {
  type: typeof PRODUCT_SEARCH_TERM_CHANGED | typeof PRODUCT_SEARCH_TERM_SUBMITTED;
  payload: string;
};

export function productSearchProps(
  state = INITIAL_STATE,
  action: Answered,
): ProductSearchPropsState {
  switch (action.type) {
    case PRODUCT_SEARCH_TERM_CHANGED:
      return { ...state, searchTerm: action.payload };
    case PRODUCT_SEARCH_TERM_SUBMITTED:
      return { ...state, submittedSearchTerm: action.payload };
    default:
      return state;
  }
}
