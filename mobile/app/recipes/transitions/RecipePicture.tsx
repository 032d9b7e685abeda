import { StyleSheet } from 'react-native';
import { GradientOverlay } from '../../components/pictures/GradientOverlay';
import { ImageBackground } from '../../components/pictures/ImageBackground';
import type { HeldRecipe } from '../../core/navigation/routeParams';
import { GROUND_GRAY } from '../../core/theme/colors';
import { getImage } from '../../core/utils/images';

type Props = {
  recipe: HeldRecipe & { smallImageFile?: string | null };
  width: number;
  height: number;
  borderRadius: number;
};

/** Replaces a recipe's card during the animation into or out of its screen. */
export const RecipePicture = ({ recipe, ...size }: Props) => (
  <ImageBackground source={{ uri: getImage(recipe.smallImageFile) }} style={[styles.picture, size]}>
    {GradientOverlay}
  </ImageBackground>
);

const styles = StyleSheet.create({ picture: { backgroundColor: GROUND_GRAY, overflow: 'hidden' } });
