import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDefaultCart } from '../../carts/defaultCart';
import { preferStore } from '../../carts/preferStore';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { InfoBanner } from '../../components/pictures/InfoBanner';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { useStoresNearby } from '../catalog/useStores';
import { NothingNearby } from '../components/NothingNearby';
import { StoreRow } from '../components/StoreRow';
import { StoreSectionHeader } from '../components/StoreSectionHeader';
import { retailersWithBranch } from '../storesNearby';
import { useZipCode } from '../useZipCode';

/** Chooses the household's preferred store. */
export default function SetPreferredStoreContainer({
  navigation,
}: ScreenProps<'SetPreferredStoreContainer'>) {
  const { zipCode, loadingSaveZip, changeZip } = useZipCode();
  const nearby = useStoresNearby(zipCode);
  const { defaultStoreId } = useDefaultCart();

  const onSelect = (store: StoreNode) => {
    navigation.goBack();
    ToastService.showToast(`🙌    Preferred store set to ${store.name}`);
    // Shows the new store at once. If saving fails, it shows the earlier one again, with a message.
    preferStore(store.id);
  };

  const renderStores = (found: NonNullable<typeof nearby.data>) => {
    if (loadingSaveZip) return <Loading />;
    const stores = retailersWithBranch(found);
    const preferredStore = stores.find(({ id }) => id === defaultStoreId);
    const otherStores = stores.filter(
      ({ id, shoppingCartEnabled }) => shoppingCartEnabled && id !== defaultStoreId,
    );
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <InfoBanner
          style={styles.banner}
          text="Your preferred store is the default when using the SHOP tab. Note some stores aren’t available to shop yet."
        />
        {preferredStore && (
          <>
            <StoreSectionHeader title="Current Preferred Store" />
            <StoreRow store={preferredStore} />
          </>
        )}
        {(preferredStore || otherStores.length > 0) && (
          <StoreSectionHeader action={zipCode} isPlace onPress={changeZip} title="Other Stores" />
        )}
        {otherStores.map(store => (
          <StoreRow key={store.id} onPress={() => onSelect(store)} store={store}>
            <Text style={styles.select}>Select</Text>
          </StoreRow>
        ))}
        {otherStores.length === 0 && (
          <NothingNearby
            onChangeZip={changeZip}
            onSearchStores={() => navigation.navigate('SearchStoreContainer')}
            text={`Sorry, we can’t connect to any stores in ${zipCode}, try another zip code.`}
          />
        )}
      </ScrollView>
    );
  };

  return (
    <View style={styles.screen}>
      <SimpleHeader title="Set Preferred Store" />
      <WhenKnown query={nearby}>{renderStores}</WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { alignSelf: 'center', maxWidth: 640, paddingBottom: 150, width: '100%' },
  banner: { marginHorizontal: 20, marginTop: 15 },
  select: TEXTS.link,
});
