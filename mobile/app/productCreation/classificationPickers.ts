import type { ReactElement } from 'react';
import { openPicker } from '../components/pickers/openPickers';
import { capitalize, capitalizeEveryWordInString } from '../core/utils/text';
import { readIngredients } from './catalog/editedProduct';
import type { Categories, Classification } from './useClassification';

type Choose = (change: Classification) => void;

export const pickParentCategory = (categories: Categories, choose: Choose) =>
  openPicker({
    title: 'Product Category',
    options: categories
      .filter(({ parent }) => !parent)
      .map(({ id, name }) => ({ key: id, label: name, value: name })),
    onValueChange: name => choose({ parentCategory: name, category: undefined }),
  });

export const pickCategory = (
  categories: Categories,
  parentCategory: string | undefined,
  choose: Choose,
) =>
  openPicker({
    title: `${parentCategory} Subcategories`,
    options: categories
      .filter(({ parent }) => parent?.name === parentCategory)
      .map(({ id, name }) => ({ key: id, label: capitalize(name), value: name })),
    onValueChange: name => choose({ category: name }),
  });

/**
 * Returns the ingredients of a category. One without any, such as "Other Groceries", only says that
 * nobody knows what the product is, so that it can be every ingredient.
 */
async function readIngredientOptions(category?: string) {
  const ingredients = await readIngredients();
  const ofCategory = ingredients.filter(
    ({ defaultCategory }) => defaultCategory?.name === category,
  );
  return (ofCategory.length > 0 ? ofCategory : [...ingredients])
    .sort((one, other) => one.name.toLowerCase().localeCompare(other.name.toLowerCase()))
    .map(value => ({ key: value.id, label: capitalizeEveryWordInString(value.name), value }));
}

/** The ingredient brings its own category and subcategory. */
export const pickIngredient = (
  category: string | undefined,
  choose: Choose,
  Header: ReactElement,
) =>
  openPicker({
    title: `${category} Ingredients`,
    resolveOptions: () => readIngredientOptions(category),
    onValueChange: ({ id, name, defaultCategory }) =>
      choose({
        parentCategory: defaultCategory?.parent?.name,
        category: defaultCategory?.name,
        coreIngredient: name,
        coreIngredientId: id,
      }),
    Header,
    emptyStateText: `No ingredients found for ${category}`,
  });
