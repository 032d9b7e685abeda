import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useOnMount } from '../../components/hooks/useOnMount';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { GROUND_GRAY, WARNING_RED } from '../../core/theme/colors';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { alert } from '../../platform/controls/alert';
import { useRecipe } from '../../recipes/catalog/useRecipe';
import { LostRecipe } from '../components/LostRecipe';
import { RecipeParts } from '../components/RecipeParts';
import { RecipePictures } from '../components/RecipePictures';
import { useRecipeEditing } from '../useRecipeEditing';

const RemixNote = () => (
  <View style={styles.remix}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/icons/recipe/remix-recipe.png')}
      style={styles.remixIcon}
    />
    <Text style={styles.remixText}>
      Create a remix of this recipe by editing the details on this screen.
    </Text>
  </View>
);

/** Lets the user edit all parts of their own recipe, and publish a new one. */
export default function EditRecipeContainer({
  navigation,
  route,
}: ScreenProps<'EditRecipeContainer'>) {
  const { recipe: opened, remix, cameFromCreateRecipeImage, navFrom } = route.params;
  const { recipe, query } = useRecipe(opened.id);
  const userId = useUser()?.id;
  const { leave, publish, isPublishing, confirmDeletion } = useRecipeEditing({
    recipeId: opened.id,
    recipe,
    isNewRemix: remix,
    isImport: cameFromCreateRecipeImage,
  });

  useOnMount(() => {
    if (navFrom === 'unpublishedRecipe') alert('Finish reviewing and then press Save Remix');
  });

  if (recipe === null) return <LostRecipe goBack={navigation.goBack} recipe={opened} />;
  const rename = () => {
    if (!recipe) return;
    NavigationService.navigate('CreateRecipeNameContainer', { recipe, cameFromEdit: true });
  };
  const isRemix = !!recipe?.copiedFrom;
  const isOwn = !!userId && recipe?.publishedBy?.id === userId;
  return (
    <View style={styles.screen}>
      <SimpleHeader
        goBack={leave}
        title={recipe?.title ?? opened.title ?? 'Edit Recipe'}
        titleProps={{ onPress: rename }}
      />
      <WhenKnown query={{ ...query, data: recipe }}>
        {known => (
          <>
            <ScrollView contentContainerStyle={styles.content}>
              <RecipePictures recipe={known} />
              {isRemix && <RemixNote />}
              <RecipeParts recipe={known} />
              {(isRemix || isOwn) && (
                <ThemeButtonText
                  onPress={confirmDeletion}
                  style={styles.delete}
                  text="Delete Recipe"
                  textStyle={styles.deleteText}
                />
              )}
            </ScrollView>
            <View style={styles.bottom}>
              {isPublishing ? (
                <Loading />
              ) : (
                <ThemeButton onPress={publish} text={isRemix ? 'Save Remix' : 'Done'} wide />
              )}
            </View>
          </>
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { ...COLUMN, paddingBottom: 20, paddingHorizontal: 20, paddingTop: 5 },
  remix: {
    alignItems: 'center',
    backgroundColor: GROUND_GRAY,
    borderRadius: 8,
    flexDirection: 'row',
    gap: 14,
    marginTop: 15,
    padding: 15,
  },
  remixIcon: { height: 26, width: 26 },
  remixText: { ...TEXTS.note, flex: 1 },
  delete: { marginTop: 25, paddingVertical: 10 },
  deleteText: { color: WARNING_RED },
  bottom: { ...COLUMN, minHeight: 80, justifyContent: 'center', paddingHorizontal: 20 },
});
