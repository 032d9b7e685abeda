import { useEffect, useEffectEvent, useState } from 'react';
import { FlatList, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useEnterZip } from '../../carts/components/withEnterZip';
import { CustomImage } from '../../components/common/CustomImage';
import Loading from '../../components/common/Loading';
import SimpleHeader from '../../components/common/SimpleHeader';
import { ThemeButton } from '../../components/common/ThemeButton';
import { TryAgain } from '../../components/common/TryAgain';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { appStore } from '../../core/store/appStore';
import { LINE_GRAY, TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { sendStoreWebviewInvoicesToServer } from '../../retailers/storeConnectionActions';
import type { StoreLocationNode } from '../catalog/storesCatalog';
import { useSaveStoreLocation, useStoresNearby } from '../catalog/withStores';
import { ConnectingStoreLoading } from '../components/ConnectingStoreLoading';
import { NothingNearby } from '../components/NothingNearby';

type RowProps = {
  location: StoreLocationNode;
  isSelected: boolean;
  isCurrent: boolean;
  disabled: boolean;
  onSelect: (location: StoreLocationNode) => void;
};

const Location = ({ location, isSelected, isCurrent, disabled, onSelect }: RowProps) => (
  <TouchableOpacity
    accessibilityRole="radio"
    aria-checked={isSelected}
    disabled={disabled || isSelected}
    onPress={() => onSelect(location)}
    style={[styles.location, isSelected && styles.selected]}
  >
    <View style={styles.place}>
      <Text style={styles.name}>{location.name}</Text>
      {!!location.address && <Text style={styles.address}>{location.address}</Text>}
      <Text style={styles.address}>
        {location.city}, {location.state} {location.zipCode}
      </Text>
    </View>
    <Text style={styles.select}>{isCurrent ? 'Current store' : 'Select'}</Text>
  </TouchableOpacity>
);

/** Chooses the branch of a retailer in which the household shops. */
export default function StoreLocationListContainer({
  navigation,
  route,
}: ScreenProps<'StoreLocationListContainer'>) {
  const { store, storeConnectionId = '', storeLocation, skipConnecting, onboarding } = route.params;
  const { orderIdsFromWebView } = route.params;
  const { zipCode, openEnterZIPCodeWithOptions } = useEnterZip({ skipOpenCart: true });
  const nearby = useStoresNearby(zipCode);
  const saveStoreLocation = useSaveStoreLocation();
  const [chosen, setChosen] = useState<StoreLocationNode>();
  const [isSaving, setIsSaving] = useState(false);

  // Who goes back without choosing a branch is connected all the same.
  const importOrders = useEffectEvent((howLeft: string) => {
    if (!orderIdsFromWebView || howLeft === 'REPLACE') return;
    appStore.dispatch(sendStoreWebviewInvoicesToServer({ store, storeConnectionId }));
  });
  useEffect(
    () => navigation.addListener('beforeRemove', ({ data }) => importOrders(data.action.type)),
    [navigation],
  );

  const isCurrent = ({ id }: { id: string }) => id === storeLocation?.id;
  const locations = (nearby.data?.findStoreLocationsByZipCode.edges ?? [])
    .map(({ node }) => node)
    .filter(location => location.store.id === store.id)
    .toSorted((a, b) => Number(isCurrent(b)) - Number(isCurrent(a)));
  const selectedId = chosen?.id ?? storeLocation?.id;
  const canSkip = !!nearby.data && locations.length === 0 && !skipConnecting;

  const changeZip = () =>
    openEnterZIPCodeWithOptions(false, {
      title: 'Update zip code',
      buttonText: 'Find store locations',
    });

  const connect = (location?: StoreLocationNode) =>
    navigation.replace('ConnectingStoreContainer', {
      ...route.params,
      storeLocation: location ?? storeLocation,
      hideTabNav: true,
    });

  async function onConfirm() {
    if (!chosen || isCurrent(chosen)) {
      if (skipConnecting) navigation.goBack();
      else connect();
      return;
    }
    setIsSaving(true);
    try {
      const { data } = await saveStoreLocation({
        storeConnectionId,
        storeLocationId: chosen.id,
      });
      expectSuccess(data?.saveStoreLocationForStoreConnection);
      if (skipConnecting) navigation.goBack();
      else connect(chosen);
    } catch (error) {
      showFailure(error);
    }
    setIsSaving(false);
  }

  const renderList = () => {
    if (!nearby.data) {
      return nearby.error ? <TryAgain onPress={nearby.refetch} /> : zipCode && <Loading />;
    }
    return (
      <FlatList
        data={locations}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={
          <NothingNearby
            onChangeZip={changeZip}
            text={`There aren't any ${store.name} locations in ${zipCode}, try another zip code.`}
          />
        }
        renderItem={({ item }) => (
          <Location
            disabled={isSaving}
            isCurrent={isCurrent(item)}
            isSelected={item.id === selectedId}
            location={item}
            onSelect={setChosen}
          />
        )}
      />
    );
  };

  const confirmText =
    selectedId && !onboarding && !isCurrent({ id: selectedId }) ? 'Change' : 'Confirm';
  const isReady = canSkip || !!selectedId;
  return (
    <View style={styles.screen}>
      {onboarding ? (
        <ConnectingStoreLoading store={store} />
      ) : (
        <SimpleHeader
          body={
            <CustomImage
              accessibilityLabel={store.name ?? undefined}
              resizeMode="contain"
              source={{ uri: store.imageLink }}
              style={styles.logo}
            />
          }
        />
      )}
      <View style={styles.column}>
        <Text accessibilityRole="header" style={styles.title}>
          Select your location
        </Text>
        <TouchableOpacity accessibilityRole="button" hitSlop={10} onPress={changeZip}>
          <Text style={styles.near}>
            Searching near <Text style={styles.zip}>{zipCode ?? 'your ZIP code'}</Text>
          </Text>
        </TouchableOpacity>
        <View style={styles.list}>{renderList()}</View>
        <View style={styles.bar}>
          {isSaving ? (
            <Loading />
          ) : (
            <ThemeButton
              disabled={!isReady}
              onPress={canSkip ? () => connect() : onConfirm}
              style={!isReady && styles.disabled}
              text={canSkip ? 'Skip' : confirmText}
              wide
            />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  logo: { height: 45, width: 100 },
  column: { alignSelf: 'center', flex: 1, maxWidth: 640, width: '100%' },
  title: {
    color: TEXT_DARK,
    fontFamily: 'Lato-Black',
    fontSize: 24,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  near: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 15,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  zip: { color: THEME_GREEN, fontFamily: 'Lato-Bold' },
  list: { flex: 1 },
  location: {
    alignItems: 'center',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 14,
  },
  selected: { backgroundColor: '#E7F8F0' },
  place: { flex: 1, gap: 3 },
  name: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 15 },
  address: { color: TEXT_SOFT, fontFamily: 'Lato', fontSize: 13 },
  select: { color: THEME_GREEN, fontFamily: 'Lato-Black', fontSize: 13 },
  bar: { minHeight: 80, paddingHorizontal: 20, paddingVertical: 15 },
  disabled: { opacity: 0.4 },
});
