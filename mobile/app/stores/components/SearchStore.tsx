import { FlashList } from '@shopify/flash-list';
import { useMemo, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { joinQueries } from '../../core/data/read';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { connectionTo, isOfHousemate } from '../../retailers/connectionStatus';
import { useAllStores } from '../catalog/useStores';
import { TrigramIndex } from '../TrigramIndex';
import { StoreRow } from './StoreRow';

const MOST_PLAIN_MATCHES = 10;

/** Retailers where nobody buys groceries. */
const LEFT_OUT = new Set([
  'Toys R Us',
  'eBay',
  'YoYo.com',
  'AfterSchool.com',
  'BeautyBar.com',
  'Bookworm.com',
  'Casa.com',
  'Diapers.com',
  'Jet',
  'Long Hill Liquors',
  'Look.com',
  'Newegg',
  'Soap.com',
  'Vine.com',
  'Wag.com',
  'Grubhub',
  'Starbucks',
]);

type Props = {
  /** Called in place of opening the store's connection, or the form for a new one. */
  onSelectStore?: (store: StoreNode) => void;
  onBack?: () => void;
  /** Null for all stores, also those whose orders can't be imported. */
  canScrape?: null;
  canRequest?: boolean;
};

/** Returns the stores whose names resemble the typed text, the most similar one first. */
function useSuggestions(stores: readonly StoreNode[], query: string) {
  const index = useMemo(
    () => new TrigramIndex(stores.map(({ name }) => name.toLowerCase())),
    [stores],
  );
  if (!query) return stores;
  const alike = index
    .find(query.toLowerCase())
    .flatMap(({ phrase }) => stores.find(({ name }) => name.toLowerCase() === phrase) ?? []);
  if (alike.length > 0) return alike;
  const wanted = query.trim().toLowerCase();
  return stores
    .filter(({ name }) => name.toLowerCase().includes(wanted))
    .slice(0, MOST_PLAIN_MATCHES);
}

/** Lists all retailers, and searches them by name, also when it is misspelt. */
export function SearchStore({
  onSelectStore,
  onBack = NavigationService.goBack,
  canScrape,
  canRequest,
}: Props) {
  const allStores = useAllStores({ canScrape, canRequest });
  const { usersStoreConnections, ...connections } = useStoreConnections();
  // Otherwise a store that is connected could be connected once more.
  const known = joinQueries({
    stores: allStores,
    connections: { ...connections, data: usersStoreConnections },
  });
  const [query, setQuery] = useState('');
  const { height } = useWindowDimensions();

  const stores = useMemo(
    () =>
      (allStores.data?.allStores.edges ?? [])
        .map(({ node }) => node)
        .filter(({ name }) => !LEFT_OUT.has(name)),
    [allStores.data],
  );
  const suggestions = useSuggestions(stores, query);

  function open(store: StoreNode) {
    if (onSelectStore) return onSelectStore(store);
    const managed = (usersStoreConnections?.edges ?? []).filter(({ node }) => !isOfHousemate(node));
    const connection = connectionTo(managed, store.id);
    if (connection) {
      NavigationService.navigate('StoreSettingsContainer', {
        storeConnectionId: connection.node.id,
      });
    } else NavigationService.navigate('ConnectStoreContainer', { store });
  }

  return (
    <View style={styles.screen}>
      {known.data ? (
        <SearchHeader
          back
          onBack={onBack}
          onChangeText={setQuery}
          placeholder="Type to filter stores"
          value={query}
        />
      ) : (
        <SimpleHeader goBack={onBack} />
      )}
      <WhenKnown query={known}>
        {() => (
          <FlashList
            contentContainerStyle={{ paddingBottom: height * 0.6 }}
            data={suggestions}
            keyboardShouldPersistTaps="handled"
            keyExtractor={({ id }) => id}
            ListEmptyComponent={<Text style={styles.empty}>No stores matching {query}</Text>}
            refreshControl={<RefreshControl onRefresh={known.refetch} refreshing={false} />}
            renderItem={({ item }) => <StoreRow onPress={() => open(item)} store={item} />}
            showsVerticalScrollIndicator={false}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  empty: { ...TEXTS.note, padding: 40, textAlign: 'center' },
});
