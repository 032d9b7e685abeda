type ProductPropsState = { activePurchaseCategoryFilters: readonly string[] };

const INITIAL_STATE: ProductPropsState = { activePurchaseCategoryFilters: [] };

export const productProps = (state = INITIAL_STATE) => state;
