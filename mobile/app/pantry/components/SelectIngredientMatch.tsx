import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  product: { id: string };
  /**
   * Reads the surrounding list again, which no longer contains the product after it was matched.
   */
  refetch?: () => unknown;
};

/**
 * A link for products without a matching ingredient. The user can choose one, so that recipes can
 * use the product.
 */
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
  // Aligned below the product's name.
  link: { alignSelf: 'flex-start', marginLeft: 105, marginTop: -12, paddingVertical: 8 },
  text: TEXTS.link,
});
