import { PRODUCT_SEARCH_TERM_SUBMITTED } from '../../actions/productSearchActions';

type ProductSearchPropsState = { submittedSearchTerm: string };

const INITIAL_STATE: ProductSearchPropsState = { submittedSearchTerm: '' };

type Answered = { type: typeof PRODUCT_SEARCH_TERM_SUBMITTED; payload: string };

export const productSearchProps = (
  state = INITIAL_STATE,
  { type, payload }: Answered,
): ProductSearchPropsState =>
  type === PRODUCT_SEARCH_TERM_SUBMITTED ? { submittedSearchTerm: payload } : state;
