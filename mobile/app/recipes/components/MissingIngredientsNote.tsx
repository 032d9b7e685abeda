import { InfoBanner } from '../../components/pictures/InfoBanner';

type Props = { recipe: { mayLackIngredients?: boolean } };

/** Warns about an imported recipe whose page told only a part of its ingredients. */
export const MissingIngredientsNote = ({ recipe }: Props) =>
  recipe.mayLackIngredients ? (
    <InfoBanner text="Some ingredients may be missing. Compare them with the recipe’s website." />
  ) : null;
