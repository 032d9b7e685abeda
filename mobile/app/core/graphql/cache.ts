import { InMemoryCache } from '@apollo/client';
import { argumentsObjectFromField } from '@apollo/client/utilities/internal';
import { PAGED_LIST } from './pagedList';
import { tellingArguments } from './tellingArguments';

/**
 * Screens and refetches ask for the same list with more or fewer of its filters written out: an
 * argument that is absent, null, false, "" or [] makes no difference to where the answer is kept.
 */
export function createCache() {
  const cache = new InMemoryCache({
    typePolicies: {
      Query: {
        fields: {
          allProducts: PAGED_LIST,
          barcodeScans: PAGED_LIST,
          collectionItems: PAGED_LIST,
          combinedUserRecipeSet: PAGED_LIST,
          filteredRecipeSet: PAGED_LIST,
          householdPantryCategories: PAGED_LIST,
          householdPurchases: PAGED_LIST,
          householdPurchasesForPantryCategory: PAGED_LIST,
          publisherRecipes: PAGED_LIST,
          recipesForFilteredRecipeSet: PAGED_LIST,
          relatedProducts: PAGED_LIST,
          userRecipes: PAGED_LIST,
          userReviews: PAGED_LIST,
        },
      },
    },
  });
  // `keyArgs` would do the same, but it has to be repeated for every single field of the schema.
  const { policies } = cache;
  const getStoreFieldName = policies.getStoreFieldName.bind(policies);
  policies.getStoreFieldName = field => {
    const args =
      field.args ?? (field.field && argumentsObjectFromField(field.field, field.variables));
    if (!args) return getStoreFieldName(field);
    const { typename, fieldName, variables } = field;
    return getStoreFieldName({ typename, fieldName, variables, args: tellingArguments(args) });
  };
  return cache;
}
