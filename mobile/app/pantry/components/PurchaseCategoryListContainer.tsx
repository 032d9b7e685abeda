import type { ComponentType } from 'react';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import {
  type WithCategoryPurchases,
  withHouseholdPurchasesForPantryCategory,
} from '../catalog/withPantryCategories';
import { PANTRY_CATEGORY_SORT } from '../categoryTables';
import { type CategoryProps, PurchasesSearchList, sortDisabled } from './PurchasesSearchList';

type SortedCategoryProps = CategoryProps & { sortType: string | null };

const CategoryPurchases = withHouseholdPurchasesForPantryCategory(
  (props: WithCategoryPurchases & SortedCategoryProps) => (
    <PurchasesSearchList {...props} purchases={props.householdPurchasesForPantryCategory} />
  ),
);

const withSortType = (List: ComponentType<SortedCategoryProps>) =>
  function SortedCategory({ userQuery, ...category }: CategoryProps & WithUserQuery) {
    const chosen = userQuery.data?.me?.userSetting?.purchaseSortType;
    const sortType = chosen || PANTRY_CATEGORY_SORT.EXPIRATION_WINDOW.value;
    return <List {...category} sortType={sortDisabled(category) ? null : sortType} />;
  };

/** The purchases of one pantry category, in the order that the user likes. */
export default withUserQuery(withSortType(CategoryPurchases));
