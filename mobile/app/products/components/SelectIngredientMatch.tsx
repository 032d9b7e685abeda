import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  product: { id: string };
  /** Reads the surrounding list again, which no longer contains the product once it is matched. */
  refetch?: () => unknown;
};

/** For a product that no recipe can use yet: leads to saying what kind of food it is. */
export const SelectIngredientMatch = ({ product, refetch }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    onPress={() =>
      NavigationService.navigate('CreateProductClassifyContainer', {
        node: { product },
        hideTabNav: true,
        cameFromPantry: true,
        refetch: async () => refetch?.(),
      })
    }
    style={styles.link}
  >
    <Text style={styles.text}>Select ingredient match</Text>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  // Under the product's name.
  link: { alignSelf: 'flex-start', marginLeft: 105, marginTop: -12, paddingVertical: 8 },
  text: TEXTS.link,
});
