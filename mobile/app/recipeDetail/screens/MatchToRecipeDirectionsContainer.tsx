import { Image, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { refetchQuerySilent } from '../../core/data/read';
import { send } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_SOFT } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { RecipePurchaseItem } from '../../ingredients/components/RecipePurchaseItem';
import { getHeldIngredients } from '../../pantry/heldIngredients';
import { alert } from '../../platform/controls/alert';
import { LINK_RECIPE_INGREDIENT_TO_DIRECTION_MUTATION } from '../../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { ListHeading } from '../../recipes/components/ListHeading';
import { MissingIngredientItem } from '../components/MissingIngredientItem';

const YES = 'Yes';

type Props = ScreenProps<'MatchToRecipeDirectionsContainer'>;

function UnmatchedIngredient({
  recipe,
  availableIngredient,
  missingIngredient,
}: Props['route']['params']) {
  const held = useSelector(getHeldIngredients);
  if (availableIngredient) {
    const householdIngredient = held?.[availableIngredient.node.coreIngredient?.id ?? ''];
    return (
      <RecipePurchaseItem
        disabled
        householdIngredient={householdIngredient}
        isSubstitute={householdIngredient?.node.isSubstitute}
        purchase={householdIngredient?.node.purchase}
        recipe={recipe}
        recipeIngredient={availableIngredient}
      />
    );
  }
  if (!missingIngredient) return null;
  return (
    <MissingIngredientItem disabled noIcon recipe={recipe} recipeIngredient={missingIngredient} />
  );
}

/** Lets the user choose the first step that needs an ingredient, if no step mentions it. */
export default function MatchToRecipeDirectionsContainer({ navigation, route }: Props) {
  const { recipe: opened, recipeIngredient } = route.params;
  const { recipe = opened } = useRecipe(opened.id);
  const steps = recipe?.recipedirectionSet?.edges ?? [];

  const link = useOneAtATime(async (recipeDirectionId: string, number: number) => {
    const question = `Is step ${number} the first step the ingredient is used?`;
    if ((await alert('', question, [{ text: 'No', style: 'cancel' }, { text: YES }])) !== YES)
      return;
    navigation.goBack();
    const variables = { recipeDirectionId, recipeIngredientId: recipeIngredient.node.id };
    if (await send(LINK_RECIPE_INGREDIENT_TO_DIRECTION_MUTATION, variables)) {
      await refetchQuerySilent(RECIPE_QUERY, { id: opened.id });
    }
  });

  return (
    <View style={styles.screen}>
      <SimpleHeader title="Link Ingredient To Step" />
      <ListHeading text="UNMATCHED INGREDIENT" />
      <UnmatchedIngredient {...route.params} />
      <ScrollView>
        <ListHeading text="SELECT THE FIRST STEP THE INGREDIENT IS USED" />
        {steps.map(({ node }, index) => (
          <TouchableOpacity
            accessibilityRole="button"
            key={node.id}
            onPress={() => link(node.id, index + 1)}
            style={styles.step}
          >
            <Text style={styles.number}>{(node.position ?? index) + 1}</Text>
            <Text style={styles.text}>{node.rawDirectionString}</Text>
            <Image source={require('../../../assets/icons/link.png')} style={styles.link} />
          </TouchableOpacity>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  step: { ...LINED_ROW, gap: 12, paddingHorizontal: 20, paddingVertical: 15 },
  number: { ...TEXTS.section, color: TEXT_SOFT, textAlign: 'center', width: 28 },
  text: { ...TEXTS.text, ...FILLS_ROW, lineHeight: 23 },
  link: { height: 30, width: 30 },
});
