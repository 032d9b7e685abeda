import { useState } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { WhenKnown } from '../../components/common/WhenKnown';
import { refetchQuerySilent } from '../../core/graphql/refetchQuerySilent';
import { send } from '../../core/graphql/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { saveInOrder } from '../../core/session/savesInOrder';
import { FAINT_GRAY, LINE_GRAY } from '../../core/theme/colors';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { triggerHapticFeedback } from '../../platform/haptics';
import { CreationPage, creationContent } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import { EDIT_RECIPE_DIRECTION_MUTATION } from '../../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY, type RecipeDirectionEdge } from '../../recipes/catalog/recipesCatalog';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { EntryCount } from '../components/EntryCount';

type RowProps = { step: RecipeDirectionEdge['node']; place: number; onEdit: () => void };

const StepRow = ({ step, place, onEdit }: RowProps) => (
  <View style={styles.row}>
    <TouchableOpacity accessibilityRole="button" onPress={onEdit} style={styles.words}>
      <Text style={styles.place}>{place}</Text>
      <Text style={styles.text}>{step.rawDirectionString}</Text>
    </TouchableOpacity>
    <Sortable.Handle>
      <Sortable.Touchable onTap={onEdit} style={styles.handle}>
        <Image
          accessibilityLabel={`Move step ${place}`}
          source={require('../../../assets/icons/drag-handle.png')}
          style={styles.handlePicture}
        />
      </Sortable.Touchable>
    </Sortable.Handle>
  </View>
);

/** Keeps the user's new order on screen until it has been saved and read again. */
function useStepOrder(recipeId: string, saved: readonly RecipeDirectionEdge[]) {
  const [moved, setMoved] = useState<RecipeDirectionEdge[]>();
  async function reorder(steps: RecipeDirectionEdge[]) {
    setMoved(steps);
    const variables = { recipeId, orderedRecipeDirectionIds: steps.map(({ node }) => node.id) };
    await saveInOrder([`steps of ${recipeId}`], () =>
      send(EDIT_RECIPE_DIRECTION_MUTATION, variables),
    );
    await refetchQuerySilent(RECIPE_QUERY, { id: recipeId });
    setMoved(now => (now === steps ? undefined : now));
  }
  return { steps: moved ?? [...saved], reorder };
}

/** Lets the user add, edit and reorder the steps of a recipe. */
export default function CreateRecipeStepsContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeStepsContainer'>) {
  const { recipe: opened, cameFromEdit } = route.params;
  const { recipe, error, refetch } = useRecipe(opened.id);
  const { steps, reorder } = useStepOrder(opened.id, recipe?.recipedirectionSet.edges ?? []);
  const scrollArea = useAnimatedRef<Animated.ScrollView>();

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
      <WhenKnown query={{ data: recipe, error, refetch }}>
        {() => (
          <Animated.ScrollView contentContainerStyle={creationContent} ref={scrollArea}>
            <EntryCount count={steps.length} word="STEP" />
            <Sortable.Grid
              activeItemScale={1.02}
              columns={1}
              customHandle
              data={steps}
              dragActivationDelay={1}
              inactiveItemOpacity={1}
              keyExtractor={({ node }) => node.id}
              onDragEnd={({ data }) => reorder(data)}
              onDragStart={triggerHapticFeedback}
              overDrag="vertical"
              renderItem={({ item, index }) => (
                <StepRow onEdit={() => openForm(item)} place={index + 1} step={item.node} />
              )}
              scrollableRef={scrollArea}
            />
            <ThemeButtonOutline
              onPress={() => openForm()}
              style={styles.add}
              text="+ Add a step"
              wide
            />
          </Animated.ScrollView>
        )}
      </WhenKnown>
    </CreationPage>
  );
}

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
  },
  words: { flex: 1, flexDirection: 'row', gap: 12, paddingVertical: 15 },
  place: { ...TEXTS.detail, lineHeight: 22, width: 20 },
  text: { ...TEXTS.text, ...FILLS_ROW, lineHeight: 22 },
  handle: { alignItems: 'center', height: 53, justifyContent: 'center', width: 54 },
  handlePicture: { height: 24, tintColor: FAINT_GRAY, width: 24 },
  add: { marginTop: 20 },
});
