import { MissingMark } from '../../ingredients/components/MissingMark';
import { openIngredientSheet } from '../../ingredients/openIngredientSheet';
import type { RecipeIngredientEdge } from '../../recipes/catalog/recipesCatalog';
import { IngredientRow } from './IngredientRow';

type Props = {
  recipe: { id: string };
  recipeIngredient: RecipeIngredientEdge;
  scaleFactor?: number;
  /** Called instead of opening the ingredient's sheet. */
  onOpen?: () => void;
  showLinkIcon?: boolean;
  noIcon?: boolean;
  disabled?: boolean;
};

/** An ingredient for which the household has nothing. */
export const MissingIngredientItem = ({ recipe, noIcon, onOpen, ...line }: Props) => {
  const { recipeIngredient } = line;
  const productId = recipeIngredient.node.coreIngredient?.defaultProductId;
  return (
    <IngredientRow
      {...line}
      left={!noIcon && <MissingMark />}
      note={recipeIngredient.node.preparationNotes}
      onPress={onOpen ?? (() => openIngredientSheet({ recipe, recipeIngredient, productId }))}
    />
  );
};
