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
  const [latest, setLatest] = useState<Classification>({
    parentCategory: product.category?.parent?.name,
    category: product.category?.name,
    coreIngredient: product.coreIngredient?.name,
  });
  const [saved, setSaved] = useState(latest);
  const [marksMissing, setMarksMissing] = useState(false);
  const { parentCategory, category } = latest;

  // The category matters, because subcategories of different categories may have the same name.
  const subcategory = categories.find(
    ({ name, parent }) => name === category && parent?.name === parentCategory,
  );

  const isFood = !category || !!subcategory?.canExpire;
  // Somebody may have chosen an ingredient before.
  const chosen: Classification = isFood ? latest : { parentCategory, category };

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
      coreIngredientId: chosen.coreIngredientId ?? null,
    });
    expectSuccess(answer);
    setSaved(latest);
    return answer?.product?.id ?? product.id;
  };

  return {
    chosen,
    choose(change: Classification) {
      setLatest(known => ({ ...known, ...change }));
      setMarksMissing(false);
    },
    /** Returns whether both categories are chosen. If not, the missing one is marked. */
    check() {
      setMarksMissing(true);
      return !!parentCategory && !!category;
    },
    marksMissing,
    isEdited: latest !== saved,
    isFood,
    save,
  };
}
