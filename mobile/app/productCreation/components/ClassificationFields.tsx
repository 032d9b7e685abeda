import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { TEXTS } from '../../core/theme/texts';
import { capitalize, capitalizeEveryWordInString } from '../../core/utils/text';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import { pickCategory, pickIngredient, pickParentCategory } from '../classificationPickers';
import type { Categories, ClassifiedProduct, useClassification } from '../useClassification';

const NO_MATCH =
  'We weren’t able to automatically find an ingredient match for this product. Tap to select an ingredient match so it can be matched to recipe ingredients.';

const ShownProduct = ({ product }: { product: ClassifiedProduct }) => (
  <RecipeOrProductMeta
    disabled
    imageStyle={styles.picture}
    item={{ node: { product } }}
    noRating
    style={styles.product}
  />
);

/** A field whose value is picked from a list. */
const PickedField = (props: ComponentProps<typeof ThemeTextInput>) => (
  <ThemeTextInput button containerStyle={styles.field} errorUnderline {...props} />
);

type Props = {
  product: ClassifiedProduct;
  categories: Categories;
  classification: ReturnType<typeof useClassification>;
};

/** Shows a product, and lets the user pick its category, subcategory and ingredient. */
export function ClassificationFields({ product, categories, classification }: Props) {
  const { chosen, choose, isFood, marksMissing } = classification;
  const { parentCategory, category, coreIngredient } = chosen;

  const selectIngredient = () =>
    pickIngredient(
      category,
      choose,
      <View style={styles.pickerHeader}>
        <ShownProduct product={product} />
        <Text style={styles.note}>{NO_MATCH}</Text>
      </View>,
    );

  return (
    <>
      <ShownProduct product={product} />
      <PickedField
        disabled={!!product.isCategoryVerified}
        error={marksMissing && !parentCategory}
        name="CATEGORY"
        onPress={() => pickParentCategory(categories, choose)}
        value={parentCategory}
      />
      <PickedField
        disabled={!!product.isCategoryVerified}
        error={marksMissing && !category}
        name="SUBCATEGORY"
        onPress={() => pickCategory(categories, parentCategory, choose)}
        value={capitalize(category ?? '')}
      />
      <PickedField
        disabled={!category || !isFood}
        error={isFood && !coreIngredient}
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
    </>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 28 },
  product: { marginBottom: 30 },
  picture: { height: 66, width: 66 },
  pickerHeader: { padding: 20 },
  note: TEXTS.note,
});
