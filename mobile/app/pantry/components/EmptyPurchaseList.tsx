import { Image, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { Badge } from '../../components/pictures/Badge';
import { track } from '../../core/analytics/track';
import { request } from '../../core/graphql/send';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import { ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION } from '../../shoppingList/catalog/shoppingListChangesCatalog';
import { INGREDIENT_ON_LIST } from '../../shoppingList/changes/listChangeMessages';

type Props = {
  /** The list shows used-up purchases. */
  historyFilter?: boolean;
  submittedSearchTerm?: string;
  categoryName?: string;
};

function describeEmptiness({ historyFilter, submittedSearchTerm, categoryName }: Partial<Props>) {
  const matching = submittedSearchTerm ? ` matching "${submittedSearchTerm}"` : '';
  if (historyFilter) return `There are no purchases${matching} in your Pantry History.`;
  const place = categoryName ? `"${categoryName}"` : 'your Pantry';
  return `There aren't any items${matching} in ${place}.`;
}

/** Shown instead of an empty list of purchases. */
export function EmptyPurchaseList({
  historyFilter,
  submittedSearchTerm = '',
  categoryName,
}: Props) {
  const { height } = useWindowDimensions();

  const addToShoppingList = useOneAtATime(async () => {
    const manualString = submittedSearchTerm.trim();
    if (!manualString) return;
    try {
      const answer = await request(ADD_MANUAL_STRING_TO_SHOPPING_LIST_MUTATION, { manualString });
      if (answer?.message === INGREDIENT_ON_LIST) {
        ToastService.showToast(INGREDIENT_ON_LIST);
      } else if (answer?.success) {
        track('ADDED_TO_SHOPPING_LIST', {
          count: 1,
          type: 'ingredient',
          came_from: 'emptyPurchaseList',
        });
        ToastService.showToast(`${capitalize(manualString)} was added to your list`);
      } else {
        ToastService.showToast('Could not add the ingredient. Please, try again later.');
      }
    } catch (error) {
      showFailure(error);
    }
  });

  return (
    <View>
      <View style={[styles.block, { minHeight: height / 2.4 }]}>
        <View>
          <Image source={require('../../../assets/icons/products/pantry-thin.png')} />
          <Badge number="0" style={styles.badge} />
        </View>
        <Text style={styles.text}>
          {describeEmptiness({ historyFilter, submittedSearchTerm, categoryName })}
        </Text>
        {!historyFilter && !submittedSearchTerm && (
          <View style={styles.button}>
            <ThemeButton
              onPress={() => NavigationService.navigate('AddNewProductsContainer')}
              text="Add a new product"
            />
          </View>
        )}
      </View>
      {!!submittedSearchTerm && (
        <View style={styles.button}>
          <ThemeButtonOutline
            onPress={addToShoppingList}
            text={`Add "${submittedSearchTerm}" to Shopping List`}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', justifyContent: 'center', padding: 30, paddingBottom: 10 },
  badge: { right: -8, top: -4 },
  text: {
    ...TEXTS.text,
    lineHeight: 23,
    marginTop: 18,
    maxWidth: 320,
    textAlign: 'center',
  },
  button: { height: 60, marginTop: 12 },
});
