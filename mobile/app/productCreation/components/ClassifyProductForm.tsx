import { useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import Loading from '../../components/common/Loading';
import { openPicker } from '../../components/common/openPickers';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { logError } from '../../core/logging/log';
import { TEXTS } from '../../core/theme/texts';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { capitalize, capitalizeEveryWordInString } from '../../core/utils/text';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import type { WithClassification } from '../catalog/withClassification';
import type { WithProductEditing } from '../catalog/withProductEditing';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import { CreationForm, CreationPage } from './CreationPage';

const NO_MATCH =
  'We weren’t able to automatically find an ingredient match for this product. Tap to select an ingredient match so it can be matched to recipe ingredients.';

export type ClassifiedProduct = Awaited<ReturnType<WithProductEditing['readProduct']>>;
export type Categories = Awaited<ReturnType<WithClassification['readCategories']>>;

type Props = WithProductEditing &
  WithClassification & {
    /** The product with the back end's classification. */
    product: ClassifiedProduct;
    categories: Categories;
    /** Reads other data again that contain the product. */
    refetch?: () => Promise<unknown>;
    onBack: () => void;
    /** Called when everything is saved. */
    onDone: () => void;
  };

type Choice = {
  parentCategory?: string;
  category?: string;
  coreIngredient?: string;
  /** The id of the ingredient that the user has chosen. */
  coreIngredientId?: string;
};

/** Lets the user correct a product's category, subcategory and ingredient. */
export function ClassifyProductForm({
  product,
  categories,
  refetch,
  onBack,
  onDone,
  editProductDetails,
  readProduct,
  readIngredients,
}: Props) {
  const [choice, setChoice] = useState<Choice>({
    parentCategory: product.category?.parent?.name,
    category: product.category?.name,
    coreIngredient: product.coreIngredient?.name,
  });
  const [savedChoice, setSavedChoice] = useState(choice);
  const [marksMissing, setMarksMissing] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const { parentCategory, category, coreIngredient, coreIngredientId } = choice;
  const isEdited = choice !== savedChoice;

  const choose = (change: Choice) => {
    setChoice(known => ({ ...known, ...change }));
    setMarksMissing(false);
  };

  // The category matters, because subcategories of different categories may have the same name.
  const chosenCategory = categories.find(
    ({ name, parent }) => name === category && parent?.name === parentCategory,
  );
  const isFood = !category || !!chosenCategory?.canExpire;

  const selectParentCategory = () =>
    openPicker({
      title: 'Product Category',
      options: categories
        .filter(({ parent }) => !parent)
        .map(({ id, name }) => ({ key: id, label: name, value: name })),
      onValueChange: name => choose({ parentCategory: name, category: undefined }),
    });

  const selectCategory = () =>
    openPicker({
      title: `${parentCategory} Subcategories`,
      options: categories
        .filter(({ parent }) => parent?.name === parentCategory)
        .map(({ id, name }) => ({ key: id, label: capitalize(name), value: name })),
      onValueChange: name => choose({ category: name }),
    });

  const selectIngredient = () =>
    openPicker({
      title: `${category} Ingredients`,
      resolveOptions: async () => {
        const ingredients = await readIngredients();
        return ingredients
          .filter(({ defaultCategory }) => defaultCategory?.name === category)
          .sort((one, other) => one.name.toLowerCase().localeCompare(other.name.toLowerCase()))
          .map(value => ({
            key: value.id,
            label: capitalizeEveryWordInString(value.name),
            value,
          }));
      },
      onValueChange: ({ id, name, defaultCategory }) =>
        choose({
          parentCategory: defaultCategory?.parent?.name,
          category: defaultCategory?.name,
          coreIngredient: name,
          coreIngredientId: id,
        }),
      Header: (
        <View style={styles.pickerHeader}>
          {shownProduct}
          <Text style={styles.note}>{NO_MATCH}</Text>
        </View>
      ),
      emptyStateText: `No ingredients found for ${category}`,
    });

  const save = async ({ isBack = false } = {}) => {
    const leave = isBack ? onBack : onDone;
    setMarksMissing(true);
    if (!parentCategory || !category) return;
    if (!isEdited) {
      leave();
      return;
    }
    setSaving(true);
    Keyboard.dismiss();
    let isSaved = false;
    try {
      if (!chosenCategory) throw new Error('The chosen subcategory is not known');
      const { data } = await editProductDetails({
        productId: product.id,
        productName: product.productName,
        categoryId: chosenCategory.id,
        coreIngredientId: coreIngredientId ?? null,
      });
      expectSuccess(data?.editProductDetails);
      isSaved = true;
      setSavedChoice(choice);
      await readProduct(product.id);
      await refetch?.().catch(logError);
      leave();
    } catch (error) {
      showFailure(error);
      if (isBack && (isSaved || (await offerToLeaveUnsaved()))) onBack();
    }
    setSaving(false);
  };

  const shownProduct = (
    <RecipeOrProductMeta
      disabled
      imageStyle={styles.picture}
      item={{ node: { product } }}
      noRating
      style={styles.product}
    />
  );

  return (
    <CreationPage
      goBack={() => (isEdited ? save({ isBack: true }) : onBack())}
      hideLeftIcon={isSaving}
      onNext={isSaving ? undefined : () => save()}
      title="Classify Product"
    >
      <CreationForm>
        {shownProduct}
        <ThemeTextInput
          button
          containerStyle={styles.field}
          disabled={!!product.isCategoryVerified}
          error={marksMissing && !parentCategory}
          errorUnderline
          name="CATEGORY"
          onPress={selectParentCategory}
          value={parentCategory}
        />
        <ThemeTextInput
          button
          containerStyle={styles.field}
          disabled={!!product.isCategoryVerified}
          error={marksMissing && !category}
          errorUnderline
          name="SUBCATEGORY"
          onPress={selectCategory}
          value={capitalize(category ?? '')}
        />
        <ThemeTextInput
          button
          containerStyle={styles.field}
          disabled={!category || !isFood}
          error={isFood && !coreIngredient}
          errorUnderline
          name="INGREDIENT MATCH"
          onPress={selectIngredient}
          placeholder={isFood ? 'Select Ingredient' : 'Non-food category'}
          value={capitalizeEveryWordInString(coreIngredient ?? '')}
        />
        {!product.coreIngredient && !(isFood && coreIngredient) && (
          <Text style={styles.note}>
            {isFood
              ? NO_MATCH
              : `The subcategory ${category} doesn’t have any editable ingredients associated with it. If this product is editable update the category and subcategory`}
          </Text>
        )}
        {isSaving && <Loading />}
      </CreationForm>
    </CreationPage>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 28 },
  product: { marginBottom: 30 },
  picture: { height: 66, width: 66 },
  pickerHeader: { padding: 20 },
  note: TEXTS.note,
});
