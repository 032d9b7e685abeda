import { FlatList, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useEnterZip } from '../../carts/components/useEnterZip';
import { KeepToastsAbove } from '../../components/buttons/KeepToastsAbove';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { FadeIn } from '../../components/waiting/FadeIn';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { GREEN_TEXT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { useStoresNearby } from '../catalog/useStores';
import { AppearingRow } from '../components/AppearingRow';
import { BranchRow } from '../components/BranchRow';
import { ConnectingStoreLoading } from '../components/ConnectingStoreLoading';
import { NothingNearby } from '../components/NothingNearby';
import { StoreLogoHeader } from '../components/StoreLogoHeader';
import { useBranchChoice } from '../useBranchChoice';

const SearchedPlace = ({ zipCode, onChange }: { zipCode?: string; onChange: () => void }) => (
  <FadeIn>
    <Text accessibilityRole="header" style={styles.title}>
      Select your location
    </Text>
    <TouchableOpacity accessibilityRole="button" hitSlop={10} onPress={onChange}>
      <Text style={styles.near}>
        Searching near <Text style={styles.zip}>{zipCode ?? 'your ZIP code'}</Text>
      </Text>
    </TouchableOpacity>
  </FadeIn>
);

/** Chooses the branch of a retailer in which the household shops. */
export default function StoreLocationListContainer(
  screen: ScreenProps<'StoreLocationListContainer'>,
) {
  const { store, skipConnecting, onboarding } = screen.route.params;
  const { zipCode, openEnterZIPCodeWithOptions } = useEnterZip({ skipOpenCart: true });
  const nearby = useStoresNearby(zipCode);
  const columns = useScreenWidth(false).isWideScreen ? 2 : 1;
  const { selectedId, isSaving, isCurrent, setChosen, connect, onConfirm } =
    useBranchChoice(screen);

  const locations = (nearby.data?.findStoreLocationsByZipCode.edges ?? [])
    .map(({ node }) => node)
    .filter(location => location.store.id === store.id)
    .toSorted((a, b) => Number(isCurrent(b)) - Number(isCurrent(a)));
  const canSkip = !!nearby.data && locations.length === 0 && !skipConnecting;

  const changeZip = () =>
    openEnterZIPCodeWithOptions(false, {
      title: 'Update zip code',
      buttonText: 'Find store locations',
    });

  const renderList = () => (
    <FlatList
      data={locations}
      key={columns}
      keyExtractor={({ id }) => id}
      ListEmptyComponent={
        <NothingNearby
          onChangeZip={changeZip}
          text={`There aren't any ${store.name} locations in ${zipCode}, try another zip code.`}
        />
      }
      numColumns={columns}
      renderItem={({ item, index }) => (
        <View style={columns > 1 && styles.half}>
          <AppearingRow index={index}>
            <BranchRow
              disabled={isSaving}
              isCurrent={isCurrent(item)}
              isSelected={item.id === selectedId}
              location={item}
              onSelect={setChosen}
            />
          </AppearingRow>
        </View>
      )}
    />
  );

  const confirmText =
    selectedId && !onboarding && !isCurrent({ id: selectedId }) ? 'Change' : 'Confirm';
  const isReady = canSkip || !!selectedId;
  return (
    <View style={styles.screen}>
      {onboarding ? <ConnectingStoreLoading store={store} /> : <StoreLogoHeader store={store} />}
      <View style={styles.column}>
        <SearchedPlace onChange={changeZip} zipCode={zipCode} />
        <View style={styles.list}>
          <WhenKnown query={nearby} waiting={zipCode && <Loading />}>
            {renderList}
          </WhenKnown>
        </View>
        <View style={styles.bar}>
          <KeepToastsAbove />
          {isSaving ? (
            <Loading />
          ) : (
            <ThemeButton
              isReady={isReady}
              onPress={canSkip ? () => connect() : onConfirm}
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
  column: { alignSelf: 'center', flex: 1, maxWidth: 840, width: '100%' },
  title: { ...TEXTS.page, paddingHorizontal: 20, paddingTop: 10 },
  near: { ...TEXTS.note, paddingHorizontal: 20, paddingVertical: 8 },
  zip: { color: GREEN_TEXT, fontFamily: 'Lato-Bold' },
  list: { flex: 1 },
  half: { width: '50%' },
  bar: { minHeight: 80, paddingHorizontal: 20, paddingVertical: 15 },
});
