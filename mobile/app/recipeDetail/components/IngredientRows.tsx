import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import type { RecipeIngredientGroups } from '../ingredientGroups';
import type { RecipeIngredients } from '../recipeScreen';
import { IngredientNote, IngredientRow } from './IngredientRow';
import { MissingIngredientItem } from './MissingIngredientItem';
import { RecipeCartIngredientItem } from './RecipeCartIngredientItem';

type Props<Line> = {
  /** Of one of the groups. */
  lines: readonly Line[];
  ingredients: RecipeIngredients;
};

export const CartRows = ({
  lines,
  ingredients: { recipe, scaleFactor, defaultCart, groups },
}: Props<RecipeIngredientGroups['cartIngredients'][number]>) =>
  lines.map(({ node: { id, cartItem, recipeIngredient } }) => (
    <RecipeCartIngredientItem
      cartItem={cartItem}
      householdIngredient={groups.cartHouseholdIngredients[id]}
      key={recipeIngredient.node.id}
      recipe={recipe}
      recipeIngredient={recipeIngredient}
      scaleFactor={scaleFactor}
      shoppingCartId={defaultCart?.node.id}
    />
  ));

export const PantryRows = ({
  lines,
  ingredients: { scaleFactor },
}: Props<RecipeIngredientEdge> & { isSubstitute?: boolean }) =>
  lines.map(line => (
    <IngredientRow key={line.node.id} recipeIngredient={line} scaleFactor={scaleFactor}>
      <IngredientNote>{line.node.preparationNotes}</IngredientNote>
    </IngredientRow>
  ));

export const MissingRows = ({
  lines,
  ingredients: { recipe, scaleFactor },
}: Props<RecipeIngredientEdge>) =>
  lines.map(line => (
    <MissingIngredientItem
      key={line.node.id}
      recipe={recipe}
      recipeIngredient={line}
      scaleFactor={scaleFactor}
    />
  ));
