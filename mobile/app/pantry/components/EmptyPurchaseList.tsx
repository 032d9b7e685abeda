import { Image, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { Badge } from '../../components/pictures/Badge';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { capitalize } from '../../core/utils/text';
import { addToListNow } from '../../shoppingList/listActions';

type Props = {
  /** The list shows used-up purchases. */
  historyFilter?: boolean;
  submittedSearchTerm?: string;
  categoryName?: string;
  categoryId?: string;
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
  categoryId: pantryCategoryId,
}: Props) {
  const { height } = useWindowDimensions();

  const addToShoppingList = useOneAtATime(async () => {
    const manualString = submittedSearchTerm.trim();
    if (!manualString) return;
    if (!(await addToListNow(manualString, 'emptyPurchaseList'))) return;
    ToastService.showToast(`${capitalize(manualString)} was added to your list`);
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
              onPress={() =>
                NavigationService.navigate('AddNewProductsContainer', { pantryCategoryId })
              }
              text="Add a new product"
            />
          </View>
        )}
      </View>
      {!!submittedSearchTerm && (
        <View style={styles.button}>
          <ThemeButtonOutline
            onPress={addToShoppingList}
            style={styles.roomBesideText}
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
  button: { minHeight: 60, marginTop: 12 },
  roomBesideText: { paddingHorizontal: 20 },
});
