import { getGraphqlClient } from '../core/graphql/client';
import { refetchQuerySilent } from '../core/graphql/refetchQuerySilent';
import { showUnsaved } from '../core/graphql/showUnsaved';
import { saveInOrder } from '../core/session/savesInOrder';
import { expectSuccess, showFailure } from '../core/toast/failures';
import {
  ADD_CATEGORY_MUTATION,
  DELETE_CATEGORY_MUTATION,
  EDIT_CATEGORIES_MUTATION,
  EDIT_CATEGORY_MUTATION,
  type EditableCategoryEdge,
  HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY,
} from './catalog/pantryCategoriesCatalog';

/** What a form sets; a hidden category has no position. */
export type CategoryValues = {
  categoryId?: string;
  name: string;
  position: number | null;
  isActive: boolean;
};

type Answer = Parameters<typeof expectSuccess>[0];

const NOTHING_TO_SAVE = { success: true };

/**
 * Returns whether the change was saved; otherwise the user has been told. The next change waits until
 * the categories have been read again.
 */
const change = (send: () => Promise<Answer>, onSaved?: () => void) =>
  saveInOrder(['pantry categories'], async () => {
    try {
      expectSuccess(await send());
    } catch (error) {
      showFailure(error);
      return false;
    }
    onSaved?.();
    await refetchQuerySilent(HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY);
    return true;
  });

const addCategory = async (values: Omit<CategoryValues, 'categoryId'>) => {
  const { data } = await getGraphqlClient().mutate({
    mutation: ADD_CATEGORY_MUTATION,
    variables: values,
  });
  return data?.addCategory;
};

async function editCategory(variables: CategoryValues & { categoryId: string }) {
  const client = getGraphqlClient();
  const { data } = await client.mutate({ mutation: EDIT_CATEGORY_MUTATION, variables });
  if (data?.editCategory.success) {
    client.cache.modify({
      id: `PantryCategoryNode:${variables.categoryId}`,
      fields: { name: () => variables.name },
    });
  }
  return data?.editCategory;
}

export async function saveCategory(
  { categoryId, ...values }: CategoryValues,
  onSaved?: () => void,
) {
  if (!categoryId) return change(() => addCategory(values), onSaved);
  const takeOff = showUnsaved([`PantryCategoryNode:${categoryId}`], { name: values.name });
  try {
    return await change(() => editCategory({ categoryId, ...values }), onSaved);
  } finally {
    takeOff();
  }
}

export const deleteCategory = (categoryId: string) =>
  change(async () => {
    const { data } = await getGraphqlClient().mutate({
      mutation: DELETE_CATEGORY_MUTATION,
      variables: { categoryId },
    });
    return data?.deleteCategory;
  });

const versionsOf = (categories: readonly EditableCategoryEdge[]) =>
  categories
    .map(({ node }) => `${node.id} ${node.updatedAt}`)
    .sort()
    .join();

export const saveCategoryOrder = (categories: readonly EditableCategoryEdge[]) =>
  change(async () => {
    const client = getGraphqlClient();
    const known = client.readQuery({ query: HOUSEHOLD_PANTRY_ALL_CATEGORIES_QUERY });
    const stored = known?.householdPantryCategories.edges;
    // A form that was still being saved has given a category another place since.
    if (stored && versionsOf(stored) !== versionsOf(categories)) return NOTHING_TO_SAVE;
    const { data } = await client.mutate({
      mutation: EDIT_CATEGORIES_MUTATION,
      variables: { orderedCategoriesIds: categories.map(({ node }) => node.id) },
    });
    return data?.editCategories;
  });
