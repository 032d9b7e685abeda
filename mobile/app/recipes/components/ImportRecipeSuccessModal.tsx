import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonText } from '../../components/buttons/ThemeButton';
import { useOnMount } from '../../components/hooks/useOnMount';
import { useWhen } from '../../components/hooks/useWhen';
import { GradientOverlay } from '../../components/pictures/GradientOverlay';
import { ImageBackground } from '../../components/pictures/ImageBackground';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { GROUND_GRAY, VEIL } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getImage, isPlaceholder } from '../../core/utils/images';
import { shortenTitle } from '../../core/utils/text';
import type { ImportedRecipe } from '../catalog/recipeChangesCatalog';
import { useImportPreview } from '../catalog/useRecipe';
import { getImportedCollectionId } from '../getImportedCollectionId';
import { openNewImport } from '../openImportedRecipes';

type Props = {
  recipe: ImportedRecipe;
  /** The recipe is new for the household. */
  created: boolean;
  addAnother: () => void;
};

const LONGEST_TITLE = 100;

/** Unless the back end has copied the picture, it comes from the recipe's web page. */
function Picture({ recipe }: { recipe: ImportedRecipe }) {
  const { loading, imageFile, imageUrl } = recipe;
  const isCopied = imageFile && !isPlaceholder(imageFile);
  const source = { uri: getImage(isCopied ? imageFile : (imageUrl ?? imageFile)) };
  return (
    <ImageBackground source={source} style={styles.picture}>
      {GradientOverlay}
      {loading && (
        <View style={styles.arriving}>
          <Loading style={styles.loading} />
          <Text style={styles.importing}>Importing...</Text>
        </View>
      )}
    </ImageBackground>
  );
}

/** Shows the recipe that was found at an address, and opens it. */
export function ImportRecipeSuccessModal({ recipe: answered, created, addAnother }: Props) {
  const { closeSheet } = useSheet();
  /** Undefined until the collection for imported recipes has been looked up. */
  const [imported, setImported] = useState<{ collectionId?: string }>();
  const [isWaiting, setWaiting] = useState(false);
  useOnMount(() => {
    getImportedCollectionId().then(collectionId => setImported({ collectionId }));
  });
  // The import continues while this sheet is open, so the recipe is updated.
  const recipe = { ...answered, ...useImportPreview(answered.id) };

  const leave = () => {
    if (imported?.collectionId) openNewImport(imported.collectionId);
    closeSheet();
  };
  useWhen(isWaiting && !!imported, leave);
  const viewRecipe = () => {
    NavigationService.navigate('RecipeContainer', { recipe });
    closeSheet();
  };

  return (
    <BottomPanel onPressOutside={leave} scrolls>
      <SheetTitle>{recipe.loading ? 'Importing recipe...' : 'Done!'}</SheetTitle>
      <View style={styles.content}>
        <Picture recipe={recipe} />
        <Text style={styles.title}>{shortenTitle(recipe.title, LONGEST_TITLE)}</Text>
        <Text style={styles.text}>
          {recipe.loading
            ? 'The recipe is being imported and will be available on the MY RECIPES tab soon.'
            : 'Added to Imported Recipes! View now or add more delicious recipes.'}
        </Text>
        <ThemeButton onPress={addAnother} text="Add another recipe" wide />
        {isWaiting ? (
          <Loading />
        ) : (
          <ThemeButtonText
            onPress={created ? () => setWaiting(true) : viewRecipe}
            text={created ? 'View Imported Recipes' : 'View Recipe'}
          />
        )}
      </View>
    </BottomPanel>
  );
}

ImportRecipeSuccessModal.displayName = 'ImportRecipeSuccessModal';

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 12, padding: 20 },
  picture: { backgroundColor: GROUND_GRAY, borderRadius: 10, height: 200, width: 260 },
  arriving: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: VEIL,
    justifyContent: 'center',
  },
  loading: { flex: 0 },
  importing: TEXTS.onColor,
  title: { ...TEXTS.section, textAlign: 'center' },
  text: { ...TEXTS.small, maxWidth: 300, textAlign: 'center' },
});
