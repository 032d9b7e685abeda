import { useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { logError } from '../../core/logging/log';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { capitalize, capitalizeEveryWordInString } from '../../core/utils/text';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import { readProduct } from '../catalog/editedProduct';
import { pickCategory, pickIngredient, pickParentCategory } from '../classificationPickers';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import {
  type Categories,
  type Classification,
  type ClassifiedProduct,
  useClassification,
} from '../useClassification';
import { CreationForm, CreationPage } from './CreationPage';

const NO_MATCH =
  'We weren’t able to automatically find an ingredient match for this product. Tap to select an ingredient match so it can be matched to recipe ingredients.';

type Props = {
  /** The product with the back end's classification. */
  product: ClassifiedProduct;
  categories: Categories;
  /** Reads other data again that contain the product. */
  refetch?: () => Promise<unknown>;
  onBack: () => void;
  /** Called when everything is saved. */
  onDone: () => void;
};

/** Lets the user correct a product's category, subcategory and ingredient. */
export function ClassifyProductForm({ product, categories, refetch, onBack, onDone }: Props) {
  const classification = useClassification(product, categories);
  const { chosen, isEdited, isFood } = classification;
  const { parentCategory, category, coreIngredient } = chosen;
  const [marksMissing, setMarksMissing] = useState(false);
  const [isSaving, setSaving] = useState(false);

  const choose = (change: Classification) => {
    classification.choose(change);
    setMarksMissing(false);
  };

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
      await classification.save();
      isSaved = true;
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

  const selectIngredient = () =>
    pickIngredient(
      category,
      choose,
      <View style={styles.pickerHeader}>
        {shownProduct}
        <Text style={styles.note}>{NO_MATCH}</Text>
      </View>,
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
          onPress={() => pickParentCategory(categories, choose)}
          value={parentCategory}
        />
        <ThemeTextInput
          button
          containerStyle={styles.field}
          disabled={!!product.isCategoryVerified}
          error={marksMissing && !category}
          errorUnderline
          name="SUBCATEGORY"
          onPress={() => pickCategory(categories, parentCategory, choose)}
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
