import { FAQ } from '../../components/lists/FAQ';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import type { ShownRecipe } from '../recipeScreen';

/** Questions and answers about the recipe's main ingredient. */
export function RecipeTips({
  recipe: { coreIngredient, questionAnswers },
}: {
  recipe: ShownRecipe;
}) {
  const tips = questionAnswers?.edges.filter(({ node }) => node.questionKey === 'COOKING_TIPS');
  if (!coreIngredient?.name) return null;
  return (
    <FAQ
      faqTitle={capitalizeEveryWordInString(coreIngredient.name)}
      items={tips?.map(({ node }) => ({
        title: node.questionText ?? '',
        content: node.answer ?? '',
      }))}
    />
  );
}
