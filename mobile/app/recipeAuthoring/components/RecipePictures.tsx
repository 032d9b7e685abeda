import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { ImageSlider } from '../../components/pictures/ImageSlider';
import { NavigationService } from '../../core/navigation/navigationService';
import { VEIL } from '../../core/theme/colors';
import { linesOnPicture, TEXTS } from '../../core/theme/texts';
import { getRecipeImages } from '../../core/utils/images';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import type { Recipe } from '../../recipes/catalog/recipesCatalog';

/**
 * The recipe's pictures and title, with a button that opens the screen for editing the pictures.
 */
export function RecipePictures({ recipe }: { recipe: Recipe }) {
  const { currentScreenWidth } = useScreenWidth();
  const edit = () =>
    NavigationService.navigate('CreateRecipeUploadImagesContainer', { recipe, cameFromEdit: true });
  return (
    <ImageSlider
      imageUrls={getRecipeImages(recipe).flatMap(({ node }) => node.sourceUrl ?? [])}
      renderContent={() => (
        <>
          <TouchableOpacity
            accessibilityLabel="Edit pictures"
            accessibilityRole="button"
            onPress={edit}
            style={styles.edit}
          >
            <FontAwesome color="white" name="pencil" size={16} />
            <Text style={styles.editText}>EDIT</Text>
          </TouchableOpacity>
          <Text numberOfLines={linesOnPicture(3)} pointerEvents="none" style={styles.title}>
            {recipe.title}
          </Text>
        </>
      )}
      width={Math.min(currentScreenWidth, MAX_MOBILE_WIDTH) - 40}
    />
  );
}

const styles = StyleSheet.create({
  edit: {
    alignItems: 'center',
    backgroundColor: VEIL,
    borderRadius: 18,
    flexDirection: 'row',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 14,
    position: 'absolute',
    right: 12,
    top: 12,
  },
  editText: { ...TEXTS.label, color: 'white' },
  title: { ...TEXTS.page, bottom: 30, color: 'white', left: 20, position: 'absolute', right: 20 },
});
