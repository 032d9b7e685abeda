import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { DragHandle, SortableList } from '../../components/lists/SortableList';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { CreationPage, creationContent } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import type { RecipeDirectionEdge } from '../../recipes/catalog/recipesCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { EntryCount } from '../components/EntryCount';
import { orderSteps } from '../stepOrder';

type RowProps = { step: RecipeDirectionEdge['node']; place: number; onEdit: () => void };

const StepRow = ({ step, place, onEdit }: RowProps) => (
  <View style={styles.row}>
    <TouchableOpacity accessibilityRole="button" onPress={onEdit} style={styles.words}>
      <Text style={styles.place}>{place}</Text>
      <Text style={styles.text}>{step.rawDirectionString}</Text>
    </TouchableOpacity>
    <DragHandle label={`Move step ${place}`} onTap={onEdit} />
  </View>
);

/** Lets the user add, edit and reorder the steps of a recipe. */
export default function CreateRecipeStepsContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeStepsContainer'>) {
  const { recipe: opened, cameFromEdit } = route.params;
  const { recipe, query } = useRecipe(opened.id);
  const steps = [...(recipe?.recipedirectionSet.edges ?? [])];

  const openForm = (itemToEdit?: RecipeDirectionEdge) => {
    const params = { recipe: recipe ?? opened, cameFromEdit, itemToEdit };
    navigation.replace('CreateRecipeAddStepContainer', params);
  };
  const goOn = () => {
    if (cameFromEdit) navigation.goBack();
    else navigation.navigate('CreateRecipeMetaContainer', { recipe: recipe ?? opened });
  };

  return (
    <CreationPage
      onNext={steps.length > 0 ? goOn : undefined}
      progress={[CREATE_RECIPE_STEPS.DIRECTIONS]}
      title={recipe?.title ?? 'Add Directions'}
    >
      <WhenKnown query={query}>
        {() => (
          <SortableList
            contentContainerStyle={creationContent}
            header={<EntryCount count={steps.length} word="STEP" />}
            onReorder={ordered => orderSteps(opened.id, steps, ordered)}
            renderRow={(step, index) => (
              <StepRow onEdit={() => openForm(step)} place={index + 1} step={step.node} />
            )}
            rows={steps}
          >
            <ThemeButtonOutline
              onPress={() => openForm()}
              style={styles.add}
              text="+ Add a step"
              wide
            />
          </SortableList>
        )}
      </WhenKnown>
    </CreationPage>
  );
}

const styles = StyleSheet.create({
  row: { ...LINED_ROW, backgroundColor: 'white' },
  words: { flex: 1, flexDirection: 'row', gap: 12, paddingVertical: 15 },
  place: { ...TEXTS.detail, lineHeight: 22, width: 20 },
  text: { ...TEXTS.text, ...FILLS_ROW, lineHeight: 22 },
  add: { marginTop: 20 },
});
