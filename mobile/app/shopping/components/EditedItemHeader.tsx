import { StyleSheet, Text, View } from 'react-native';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { LINE_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductQuantity } from '../../core/utils/productSize';
import { capitalize } from '../../core/utils/text';
import { RecipeOrProductMeta } from '../../plans/components/RecipeOrProductMeta';
import type { ShoppingListItemNode } from '../../shoppingList/catalog/shoppingListCatalog';

/** Shows an item's recipe or product, which a press opens, and who has added it. */
export function EditedItemHeader({ item }: { item: ShoppingListItemNode }) {
  const { closeSheet } = useSheet();
  const { recipeIngredient, user } = item;
  const recipe = recipeIngredient?.recipe;
  const known = item.product ?? item.coreIngredient?.defaultProduct;
  const product = recipe || !known ? undefined : { ...known, productName: capitalize(item.title) };
  const addedBy = user?.firstName && `Added by ${user.firstName}`;
  if (!product && !recipe) {
    return (
      <View style={styles.plainHeader}>
        <SheetTitle style={styles.plainTitle}>Edit</SheetTitle>
        {!!addedBy && <Text style={styles.addedBy}>{addedBy}</Text>}
      </View>
    );
  }
  const open = () => {
    if (product) NavigationService.navigate('ProductContainer', { node: { product } });
    else if (recipe) NavigationService.navigate('RecipeContainer', { recipe });
    closeSheet();
  };
  return (
    <RecipeOrProductMeta
      item={{ node: { product, recipe } }}
      noBadge
      onOpenItem={open}
      rawIngredientString={recipeIngredient?.rawIngredientString ?? undefined}
      style={styles.header}
      weight={
        (item.product && getProductQuantity(item.product)) || (product && addedBy) || undefined
      }
    />
  );
}

const styles = StyleSheet.create({
  header: { padding: 20, paddingBottom: 10 },
  plainHeader: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, paddingBottom: 18 },
  plainTitle: { borderBottomWidth: 0, paddingBottom: 0 },
  addedBy: { ...TEXTS.note, marginTop: 4, textAlign: 'center' },
});
