import { RecipePurchaseItem } from '../../ingredients/components/RecipePurchaseItem';
import { WaterDrop } from '../../ingredients/components/WaterDrop';
import { isWater } from '../../ingredients/recipeIngredients';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import type { RecipeIngredientGroups } from '../ingredientGroups';
import type { RecipeIngredients } from '../recipeScreen';
import { IngredientRow } from './IngredientRow';
import { MissingIngredientItem } from './MissingIngredientItem';
import { RecipeCartIngredientItem } from './RecipeCartIngredientItem';

/** Opens the screen that assigns an ingredient to a step. */
export type LinkLine = (line: RecipeIngredientEdge, isHeld: boolean) => void;

type Props<Line> = {
  /** The ingredients of one group. */
  lines: readonly Line[];
  ingredients: RecipeIngredients;
  /** Called instead of opening the ingredient's sheet. */
  onLink?: LinkLine;
};

export const CartRows = ({
  lines,
  ingredients: { recipe, scaleFactor, defaultCart, groups },
  onLink,
}: Props<RecipeIngredientGroups['cartIngredients'][number]>) =>
  lines.map(({ node: { id, cartItem, recipeIngredient } }) => {
    const householdIngredient = groups.cartHouseholdIngredients[id];
    return (
      <RecipeCartIngredientItem
        cartItem={cartItem}
        householdIngredient={householdIngredient}
        key={recipeIngredient.node.id}
        onOpen={onLink && (() => onLink(recipeIngredient, !!householdIngredient?.node.purchase))}
        recipe={recipe}
        recipeIngredient={recipeIngredient}
        scaleFactor={scaleFactor}
        shoppingCartId={defaultCart?.node.id}
        showLinkIcon={!!onLink}
      />
    );
  });

export const PantryRows = ({
  lines,
  ingredients: { recipe, scaleFactor, groups },
  isSubstitute,
  fromDirections,
  onLink,
}: Props<RecipeIngredientEdge> & { isSubstitute?: boolean; fromDirections?: boolean }) => {
  const { substitutedHouseholdIngredients, availableHouseholdIngredients } = groups;
  const held = isSubstitute ? substitutedHouseholdIngredients : availableHouseholdIngredients;
  return lines.map(line =>
    isWater(line) ? (
      <IngredientRow
        disabled={!onLink}
        key={line.node.id}
        left={<WaterDrop />}
        onPress={() => onLink?.(line, true)}
        recipeIngredient={line}
        scaleFactor={scaleFactor}
        showLinkIcon={!!onLink}
      />
    ) : (
      <RecipePurchaseItem
        fromDirections={fromDirections}
        householdIngredient={held[line.node.id]}
        isSubstitute={isSubstitute}
        key={line.node.id}
        onOpen={onLink && (() => onLink(line, true))}
        purchase={held[line.node.id]?.node.purchase}
        recipe={recipe}
        recipeIngredient={line}
        scaleFactor={scaleFactor}
        showLinkIcon={!!onLink}
      />
    ),
  );
};

export const MissingRows = ({
  lines,
  ingredients: { recipe, scaleFactor },
  onLink,
}: Props<RecipeIngredientEdge>) =>
  lines.map(line => (
    <MissingIngredientItem
      key={line.node.id}
      onOpen={onLink && (() => onLink(line, false))}
      recipe={recipe}
      recipeIngredient={line}
      scaleFactor={scaleFactor}
      showLinkIcon={!!onLink}
    />
  ));
