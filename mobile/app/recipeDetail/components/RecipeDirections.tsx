import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ReactNode, useMemo } from 'react';
import { Linking, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { isWebAddress } from '../../core/utils/webAddress';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { askWhetherCooked } from '../../recipes/askWhetherCooked';
import type { RecipeDirectionEdge } from '../../recipes/catalog/recipesCatalog';
import { ListHeading } from '../../recipes/components/ListHeading';
import { RecipeStatsCard } from '../../recipes/components/RecipeStatsCard';
import { getRecipeState, toggleHideIngredientsInDirections } from '../../recipes/recipeState';
import { getStepHeadings } from '../../recipes/stepHeadings';
import { divideAmongSteps } from '../directionSteps';
import type { CheckedSteps, RecipeIngredients, ShownRecipe } from '../recipeScreen';
import { useCookingTime } from '../useCookingTime';
import { CartRows, type LinkLine, MissingRows, PantryRows } from './IngredientRows';

type Props = {
  ingredients: RecipeIngredients;
  /** The row with which the user changes the servings. */
  servings: ReactNode;
  checkedSteps: CheckedSteps;
  checkUncheckStep: (steps: CheckedSteps) => void;
  navToRecipeWebview: () => void;
};

type StepLines = NonNullable<ReturnType<typeof divideAmongSteps>['unmatched']>;

type LinesProps = { lines: StepLines; ingredients: RecipeIngredients; onLink?: LinkLine };

const Lines = ({ lines, ...rows }: LinesProps) => (
  <>
    <CartRows {...rows} lines={lines.cartIngredients} />
    <PantryRows {...rows} fromDirections lines={lines.availableIngredients} />
    <PantryRows {...rows} fromDirections isSubstitute lines={lines.substitutedIngredients} />
    <MissingRows {...rows} lines={lines.missingIngredients} />
  </>
);

/** Opens the screen on which the user assigns an ingredient to a step. */
const linkTo =
  (recipe: ShownRecipe): LinkLine =>
  (recipeIngredient, isHeld) => {
    const shownAs = isHeld ? 'availableIngredient' : 'missingIngredient';
    const params = { recipe, recipeIngredient, [shownAs]: recipeIngredient };
    NavigationService.navigate('MatchToRecipeDirectionsContainer', params);
  };

function WatchVideo({ recipe: { id, videoUrl } }: { recipe: ShownRecipe }) {
  // Users write this address, so it must be checked.
  if (!isWebAddress(videoUrl)) return null;
  const watch = () => {
    track('WATCH_RECIPE_VIDEO', { recipe_id: id });
    Linking.openURL(videoUrl).catch(logError);
  };
  return (
    <ThemeButton
      icon={<FontAwesome color="white" name="play-circle" size={20} />}
      iconStyle={styles.buttonIcon}
      onPress={watch}
      style={styles.button}
      text="Watch Recipe Video"
    />
  );
}

function Step({
  step: { rawDirectionString, position },
  isChecked,
  onPress,
}: {
  step: RecipeDirectionEdge['node'];
  isChecked: boolean;
  onPress: () => void;
}) {
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      activeOpacity={0.7}
      aria-checked={isChecked}
      onPress={onPress}
      style={styles.step}
    >
      <View style={styles.mark}>
        {isChecked ? (
          <FontAwesome color={THEME_GREEN} name="check-circle" size={26} />
        ) : (
          <Text style={styles.number}>{(position ?? 0) + 1}</Text>
        )}
      </View>
      <Text style={[styles.text, isChecked && styles.checkedText]}>{rawDirectionString}</Text>
    </TouchableOpacity>
  );
}

/** Lists the steps of a recipe with their ingredients. The user can tick off finished steps. */
export function RecipeDirections({
  ingredients,
  servings,
  checkedSteps,
  checkUncheckStep,
  navToRecipeWebview,
}: Props) {
  const dispatch = useDispatch();
  const { recipe, groups } = ingredients;
  const { hideIngredientsInDirections: isHidden } = useSelector(getRecipeState);
  const userId = useUser()?.id;
  const isOwn = !!userId && recipe.publishedBy?.id === userId;
  useCookingTime(recipe);

  const steps = recipe.recipedirectionSet?.edges ?? [];
  const headings = getStepHeadings(steps);
  const lines = recipe.recipeingredientSet?.edges ?? [];
  const { bySteps, unmatched } = useMemo(
    () => divideAmongSteps(steps, groups, lines),
    [steps, groups, lines],
  );

  const check = ({ id }: RecipeDirectionEdge['node']) => {
    triggerHapticFeedback();
    const { [id]: wasChecked, ...others } = checkedSteps;
    checkUncheckStep(wasChecked ? others : { ...checkedSteps, [id]: true });
    if (!wasChecked && id === steps.at(-1)?.node.id) askWhetherCooked(recipe);
  };

  const toggleIngredients = () =>
    dispatch(toggleHideIngredientsInDirections({ hideIngredientsInDirections: !isHidden }));
  const renderToggle = () => (
    <TouchableOpacity accessibilityRole="button" hitSlop={12} onPress={toggleIngredients}>
      <Text style={styles.toggle}>{isHidden ? 'SHOW INGREDIENTS' : 'HIDE INGREDIENTS'}</Text>
    </TouchableOpacity>
  );

  return (
    <>
      {servings}
      <RecipeStatsCard directions recipe={recipe} />
      <WatchVideo recipe={recipe} />
      {!isHidden && unmatched && (
        <>
          <ListHeading text="UNMATCHED INGREDIENTS" />
          <Lines
            ingredients={ingredients}
            lines={unmatched}
            onLink={isOwn ? linkTo(recipe) : undefined}
          />
        </>
      )}
      {steps.map(({ node: step }, index) => {
        const heading = headings[index];
        const lines = isHidden ? undefined : bySteps[index];
        const isChecked = !!checkedSteps[step.id];
        return (
          <View key={step.id}>
            {!!heading && <ListHeading text={heading}>{index === 0 && renderToggle()}</ListHeading>}
            <Step isChecked={isChecked} onPress={() => check(step)} step={step} />
            {lines && (
              <View style={[styles.lines, isChecked && styles.checkedLines]}>
                <Lines ingredients={ingredients} lines={lines} />
              </View>
            )}
          </View>
        );
      })}
      {isWebAddress(recipe.sourceUrl) ? (
        <ThemeButtonOutline
          onPress={navToRecipeWebview}
          style={styles.button}
          text="View Directions on Website"
        />
      ) : (
        recipe.recipedirectionSet?.edges.length === 0 && (
          <Text style={styles.none}>This recipe has no directions yet</Text>
        )
      )}
    </>
  );
}

const styles = StyleSheet.create({
  toggle: TEXTS.action,
  step: { flexDirection: 'row', gap: 12, paddingHorizontal: 20, paddingVertical: 18 },
  mark: { alignItems: 'center', width: 28 },
  number: { color: TEXT_SOFT, fontFamily: 'Lato-Black', fontSize: 20, lineHeight: 28 },
  text: { color: TEXT_DARK, ...FILLS_ROW, fontFamily: 'Lato', fontSize: 18, lineHeight: 28 },
  checkedText: { color: TEXT_SOFT, textDecorationLine: 'line-through' },
  lines: { borderTopColor: LINE_GRAY, borderTopWidth: 1, marginLeft: 40 },
  checkedLines: { opacity: 0.5 },
  none: { ...TEXTS.note, padding: 20, textAlign: 'center' },
  button: { flexGrow: 0, marginBottom: 20, marginTop: 20 },
  buttonIcon: { marginRight: 8 },
});
