import { useState } from 'react';
import { Keyboard, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { openPicker } from '../../components/common/openPickers';
import { QuantityShortcuts } from '../../components/common/QuantityShortcuts';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { send } from '../../core/graphql/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { LINE_GRAY, WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { nameOfLine } from '../../ingredients/recipeLine';
import { keepsFieldFocus } from '../../platform/keepsFieldFocus';
import { CreationForm, CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import { useAllIngredients } from '../../products/catalog/withIngredients';
import {
  ADD_RECIPE_INGREDIENT_MUTATION,
  DELETE_RECIPE_INGREDIENT_MUTATION,
  EDIT_RECIPE_INGREDIENT_MUTATION,
} from '../../recipes/catalog/recipeAuthoringCatalog';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import { useUnits } from '../../shoppingList/catalog/withShoppingList';
import { suggestIngredients } from '../../shoppingList/ingredientSuggestions';
import { useEntryForm } from '../useEntryForm';

const LONGEST_NAME = 50;
/** The value that tells the back end that the ingredient has no unit. */
const NO_UNIT = 'Null';

type Entered = {
  /** The id of the suggestion that the user has chosen; missing for free text. */
  ingredientId?: string;
  ingredient: string;
  preparationNotes: string;
  quantity: string;
  /** Undefined until the user chooses a unit. */
  unit?: string;
};

const enteredBefore = (node?: RecipeIngredientEdge['node']): Entered => ({
  ingredientId: node?.coreIngredient?.id,
  ingredient: node ? nameOfLine(node) : '',
  preparationNotes: node?.preparationNotes ?? '',
  quantity: String(node?.imperialUnitQuantity ?? 0),
});

function findError(name: string) {
  if (name.length > LONGEST_NAME) {
    return `INGREDIENT IS TOO LONG. ${name.length}/${LONGEST_NAME} CHARACTERS`;
  }
  return name.trim() ? undefined : 'INGREDIENT CANNOT BE EMPTY';
}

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

/** The form for adding or editing one ingredient of a recipe. */
export default function CreateRecipeAddIngredientContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeAddIngredientContainer'>) {
  const { recipe, itemToEdit, cameFromEdit } = route.params;
  const edited = itemToEdit?.node;
  const [entered, setEntered] = useState(() => enteredBefore(edited));
  const [nameError, setNameError] = useState<string>();
  const [focused, setFocused] = useState(edited ? undefined : 'name');
  const units = useUnits().unitsQuery.data?.units.edges.map(({ node }) => node) ?? [];
  const savedUnit = units.find(({ name, pluralName }) =>
    [name, pluralName].includes(edited?.unitName ?? ''),
  );
  const unit = entered.unit ?? savedUnit?.name ?? '';

  const leave = () =>
    navigation.replace('CreateRecipeIngredientsContainer', { recipe, cameFromEdit });
  const { isSaving, finish } = useEntryForm(recipe.id, leave);

  const change = (part: Partial<Entered>) => {
    setEntered(known => ({ ...known, ...part }));
    setNameError(undefined);
  };
  const rename = (ingredient: string) => change({ ingredient, ingredientId: undefined });

  const save = () => {
    const error = findError(entered.ingredient);
    setNameError(error);
    if (error) return;
    const variables = {
      recipeId: recipe.id,
      ingredientId: entered.ingredientId,
      ingredientName: entered.ingredient,
      preparationNotes: entered.preparationNotes,
      quantity: Number.parseFloat(entered.quantity.replace(',', '.')) || 0,
      unit,
    };
    finish(() =>
      edited
        ? send(EDIT_RECIPE_INGREDIENT_MUTATION, { ...variables, recipeIngredientId: edited.id })
        : send(ADD_RECIPE_INGREDIENT_MUTATION, variables),
    );
  };
  const remove = (recipeIngredientId: string) =>
    finish(() =>
      send(DELETE_RECIPE_INGREDIENT_MUTATION, { recipeIngredientId, recipeId: recipe.id }),
    );

  const pickUnit = () =>
    openPicker({
      title: 'CATEGORY',
      options: [
        { key: NO_UNIT, label: '-', value: NO_UNIT },
        ...units.map(({ id, name }) => ({ key: id, label: name, value: name })),
      ],
      onValueChange: chosen => change({ unit: chosen }),
    });

  return (
    <CreationPage
      backButtonText="CANCEL"
      goBack={leave}
      onRightPress={save}
      progress={[CREATE_RECIPE_STEPS.INGREDIENTS]}
      rightButtonText="SAVE"
      rightLoading={isSaving}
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
                onBlur={() => setFocused(undefined)}
                onChangeText={quantity => change({ quantity: quantity.replace(/\s/g, '') })}
                onFocus={() => setFocused('quantity')}
                value={entered.quantity}
              />
              <ThemeTextInput
                button
                containerStyle={styles.half}
                name="UNITS"
                onPress={pickUnit}
                value={unit === NO_UNIT ? '' : unit}
              />
            </View>
            {edited && (
              <ThemeButtonOutline
                color={WARNING_RED}
                onPress={() => remove(edited.id)}
                text="Delete Ingredient"
                wide
              />
            )}
          </>
        )}
      </CreationForm>
      <QuantityShortcuts
        androidEnabled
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
