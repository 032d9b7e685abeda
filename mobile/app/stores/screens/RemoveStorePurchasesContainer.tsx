import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Explanation } from '../../components/sheets/Explanation';
import { Loading } from '../../components/waiting/Loading';
import { send } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ToastService } from '../../core/toast/toastService';
import { REMOVE_ALL_PURCHASES_MUTATION } from '../../retailers/catalog/storeConnectionsCatalog';

/** Removes purchases from the pantry that were imported from one retailer. */
export default function RemoveStorePurchasesContainer({
  navigation,
  route,
}: ScreenProps<'RemoveStorePurchasesContainer'>) {
  const { connectionId, storeName, store } = route.params.storeConnection;
  const [isRemoving, setIsRemoving] = useState(false);

  async function onRemove() {
    setIsRemoving(true);
    if (await send(REMOVE_ALL_PURCHASES_MUTATION, { connectionId: Number(connectionId) })) {
      ToastService.showToast(`All the purchases from ${storeName} were removed from your pantry.`);
      // Meanwhile, the user may have gone elsewhere.
      if (navigation.isFocused()) navigation.navigate('StoreListContainer');
      else closeScreen(route);
    }
    setIsRemoving(false);
  }

  return (
    <View style={styles.screen}>
      <SimpleHeader title="Remove All Purchases" />
      <ScrollView contentContainerStyle={styles.content}>
        <Explanation>
          You can remove all the purchases that were imported from {store?.name} from your pantry.
          {'\n\n'}This is useful if there are too many items in your pantry and you don't want to
          swipe them out one by one. {'\n\n'}Once you remove all the items, you can go to the
          receipt list and add the items that you still have.{'\n\n'}Do you want to remove all the
          purchases from {store?.name} from your pantry?
        </Explanation>
        {isRemoving ? (
          <View style={styles.loading}>
            <Loading />
          </View>
        ) : (
          <View style={styles.answers}>
            <ThemeButtonOutline onPress={navigation.goBack} text="No, go back" />
            <ThemeButton onPress={onRemove} text="Yes, remove" />
          </View>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { alignSelf: 'center', gap: 30, maxWidth: 480, padding: 25, width: '100%' },
  loading: { height: 55 },
  answers: { flexDirection: 'row', gap: 12, justifyContent: 'center' },
});
