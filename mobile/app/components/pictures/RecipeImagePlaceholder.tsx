import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { INITIAL_WIDTH } from '../hooks/useScreenWidth';

type Props = { width?: number; height?: number; style?: StyleProp<ViewStyle> };

/** Shown for recipes without a picture. */
export const RecipeImagePlaceholder = ({
  width = INITIAL_WIDTH - 40,
  height = 300,
  style,
}: Props) => (
  <View style={[styles.box, { height, width }, style]}>
    <Image
      resizeMode="contain"
      source={require('../../../assets/images/recipes/no-recipe-image.png')}
      style={{ height: height / 3, width: width / 3 }}
    />
  </View>
);

const styles = StyleSheet.create({
  box: { alignItems: 'center', backgroundColor: '#999999', justifyContent: 'center' },
});
