import { useState } from 'react';
import { Keyboard, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { QuantityShortcuts } from '../../components/fields/QuantityShortcuts';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { LINE_GRAY, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { keepsFieldFocus } from '../../platform/keysAndFocus/keepsFieldFocus';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import { useAllIngredients } from '../../products/catalog/useIngredients';
import { suggestIngredients } from '../../shoppingList/ingredientSuggestions';
import { useIngredientForm } from '../useIngredientForm';

function Suggestions({
  text,
  onChoose,
}: {
  text: string;
  onChoose: (id: string, name: string) => void;
}) {
  const { allIngredients } = useAllIngredients();
  const known = allIngredients?.edges.filter(({ node }) => node.isRecipeIngredient) ?? [];
  return suggestIngredients(known, text).map(({ node }) => {
    const name = capitalizeEveryWordInString(node.name);
    return (
      <TouchableOpacity
        accessibilityRole="button"
        key={node.id}
        onPress={() => onChoose(node.id, name)}
        style={styles.suggestion}
      >
        <Text style={TEXTS.name}>{name}</Text>
      </TouchableOpacity>
    );
  });
}

type DetailFieldsProps = {
  form: ReturnType<typeof useIngredientForm>;
  /** Called with true when the quantity gets the focus, and with false when it loses it. */
  onEnterQuantity: (isEntering: boolean) => void;
};

/** The fields for everything but the name. */
function DetailFields({ form, onEnterQuantity }: DetailFieldsProps) {
  const { entered, change } = form;
  return (
    <>
      <ThemeTextInput
        clearButton
        containerStyle={styles.field}
        name="PREPARATION NOTES"
        onChangeText={preparationNotes => change({ preparationNotes })}
        onClearInput={() => change({ preparationNotes: '' })}
        returnKeyType="done"
        value={entered.preparationNotes}
      />
      <View style={styles.amount}>
        <ThemeTextInput
          containerStyle={styles.half}
          keyboardType="decimal-pad"
          name="QUANTITY"
          onBlur={() => onEnterQuantity(false)}
          onChangeText={quantity => change({ quantity })}
          onFocus={() => onEnterQuantity(true)}
          value={entered.quantity}
        />
        <ThemeTextInput
          button
          containerStyle={styles.half}
          name="UNITS"
          onPress={form.pickUnit}
          value={form.unit}
        />
      </View>
    </>
  );
}

/** The form for adding or editing one ingredient of a recipe. */
export default function CreateRecipeAddIngredientContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeAddIngredientContainer'>) {
  const { recipe, itemToEdit, cameFromEdit } = route.params;
  const edited = itemToEdit?.node;
  const [focused, setFocused] = useState(edited ? undefined : 'name');
  const leave = () =>
    navigation.replace('CreateRecipeIngredientsContainer', { recipe, cameFromEdit });
  const form = useIngredientForm(recipe.id, edited, leave);
  const { entered, nameError, change, rename } = form;

  return (
    <CreationPage
      backButtonText="CANCEL"
      goBack={leave}
      onRightPress={form.save}
      progress={[CREATE_RECIPE_STEPS.INGREDIENTS]}
      rightButtonText="SAVE"
      rightLoading={form.isSaving}
      title={recipe.title ?? 'Add An Ingredient'}
    >
      <CreationForm>
        <ThemeTextInput
          autoFocus={!edited}
          clearButton
          containerStyle={styles.field}
          error={!!nameError}
          errorMessage={nameError}
          errorUnderline
          name="INGREDIENT"
          onBlur={() => setFocused(undefined)}
          onChangeText={rename}
          onClearInput={() => rename('')}
          onFocus={() => setFocused('name')}
          placeholder="E.g. Chicken "
          returnKeyType="done"
          value={entered.ingredient}
        />
        {focused === 'name' ? (
          <View {...keepsFieldFocus}>
            <Suggestions
              onChoose={(ingredientId, ingredient) => {
                change({ ingredientId, ingredient });
                Keyboard.dismiss();
              }}
              text={entered.ingredient}
            />
          </View>
        ) : (
          <>
            <DetailFields
              form={form}
              onEnterQuantity={isEntering => setFocused(isEntering ? 'quantity' : undefined)}
            />
            {edited && (
              <ThemeButtonOutline
                color={WARNING_RED}
                onPress={form.remove}
                text="Delete Ingredient"
                wide
              />
            )}
          </>
        )}
      </CreationForm>
      <QuantityShortcuts
        enabled={focused === 'quantity'}
        onChangeQuantity={quantity => change({ quantity: String(quantity) })}
        quantity={entered.quantity}
      />
    </CreationPage>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 30 },
  amount: { flexDirection: 'row', gap: 20, marginBottom: 30 },
  half: { flex: 1 },
  suggestion: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    justifyContent: 'center',
    minHeight: 48,
  },
});
