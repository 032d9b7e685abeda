import { useState } from 'react';
import { request } from '../core/data/send';
import { expectSuccess } from '../core/toast/failures';
import type { readCategories, readProduct } from './catalog/editedProduct';
import { EDIT_PRODUCT_DETAILS_MUTATION } from './catalog/productEditingCatalog';

export type ClassifiedProduct = Awaited<ReturnType<typeof readProduct>>;
export type Categories = Awaited<ReturnType<typeof readCategories>>;

export type Classification = {
  parentCategory?: string;
  category?: string;
  coreIngredient?: string;
  /** The id of the ingredient that the user has chosen. */
  coreIngredientId?: string;
};

/** Holds a product's category, subcategory and ingredient while the user corrects them. */
export function useClassification(product: ClassifiedProduct, categories: Categories) {
  const [chosen, setChosen] = useState<Classification>({
    parentCategory: product.category?.parent?.name,
    category: product.category?.name,
    coreIngredient: product.coreIngredient?.name,
  });
  const [saved, setSaved] = useState(chosen);
  const [marksMissing, setMarksMissing] = useState(false);
  const { parentCategory, category, coreIngredientId } = chosen;

  // The category matters, because subcategories of different categories may have the same name.
  const subcategory = categories.find(
    ({ name, parent }) => name === category && parent?.name === parentCategory,
  );

  /**
   * Returns the id of the product, which is a new one if the household has a copy of its own since.
   * Throws if the choice isn't saved.
   */
  const save = async () => {
    if (!subcategory) throw new Error('The chosen subcategory is not known');
    const answer = await request(EDIT_PRODUCT_DETAILS_MUTATION, {
      productId: product.id,
      productName: product.productName,
      categoryId: subcategory.id,
      coreIngredientId: coreIngredientId ?? null,
    });
    expectSuccess(answer);
    setSaved(chosen);
    return answer?.product?.id ?? product.id;
  };

  return {
    chosen,
    choose(change: Classification) {
      setChosen(known => ({ ...known, ...change }));
      setMarksMissing(false);
    },
    /** Returns whether both categories are chosen. If not, the missing one is marked. */
    check() {
      setMarksMissing(true);
      return !!parentCategory && !!category;
    },
    marksMissing,
    isEdited: chosen !== saved,
    isFood: !category || !!subcategory?.canExpire,
    save,
  };
}
