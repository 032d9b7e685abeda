import { type ComponentType, useEffect, useRef } from 'react';
import { refetch } from '../../core/graphql/refetchQuerySilent';
import { logError } from '../../core/logging/log';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './pantryCategoriesCatalog';
import {
  type WithCategoryPurchases,
  withHouseholdPurchasesForPantryCategoryQuery,
} from './withPantryCategories';

type Category = { categoryId: string; sortType?: string | null };

/** The purchases of one category: what is known shows at once, and is read again behind it. */
export function withHouseholdPurchasesForPantryCategory<Props extends WithCategoryPurchases>(
  Screen: ComponentType<Props>,
) {
  function RefreshedPurchases(props: Props & Category) {
    const { categoryId, sortType, householdPurchasesForPantryCategory, loading, error } = props;
    const isFromCache = Boolean(householdPurchasesForPantryCategory) && !loading && !error;
    const opened = useRef({ isFromCache, categoryId, sortType });
    useEffect(() => {
      const { isFromCache, ...variables } = opened.current;
      if (isFromCache) {
        refetch(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, variables).catch(logError);
      }
    }, []);
    return <Screen {...props} />;
  }
  return withHouseholdPurchasesForPantryCategoryQuery<Props & Category>(RefreshedPurchases);
}
