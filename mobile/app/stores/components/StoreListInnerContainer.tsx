import type { ReactElement, ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useDefaultCart } from '../../carts/defaultCart';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { joinQueries } from '../../core/data/read';
import { NavigationService } from '../../core/navigation/navigationService';
import { useLeaveWhenFailed } from '../../core/navigation/useLeaveWhenFailed';
import { whyUnread } from '../../core/toast/failures';
import { fullNameOf } from '../../core/user/nameOf';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import type { StoreConnectionEdge } from '../../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { shownStatusOf } from '../../retailers/connectionStatus';
import { useStoresNearby } from '../catalog/useStores';
import { arrangeStores } from '../storesNearby';
import { NothingNearby } from './NothingNearby';
import { StoreRow } from './StoreRow';
import { StoreSectionHeader } from './StoreSectionHeader';
import { StoreStatus } from './StoreStatus';

type Options = {
  zipCode: string;
  changeZip: () => void;
  /** Called in place of opening the screen that connects a store. */
  onConnectStore?: (store: StoreNode) => void;
  /** Called in place of opening the connection's details. */
  onOpenStoreConnection?: (connection: StoreConnectionEdge) => void;
  /** Called in place of opening the search of all stores. */
  onSearchStores?: () => void;
  /** Without them the list is only for choosing a store. */
  showSections?: boolean;
  showLinkAccount?: boolean;
};

type ListProps = Options &
  ReturnType<typeof arrangeStores> & {
    refreshControl: ReactElement;
    /** Shown below the connected stores if the others couldn't be read. */
    unread?: ReactNode;
  };

const openConnect = (store: StoreNode) =>
  NavigationService.navigate('ConnectStoreContainer', { store, hideTabNav: true });

const openSearch = () => NavigationService.navigate('SearchStoreContainer');

const openDetails = ({ node }: StoreConnectionEdge) =>
  NavigationService.navigate('StoreDetailsContainer', { storeConnectionId: node.id });

function StoreList({
  zipCode,
  changeZip,
  onConnectStore = openConnect,
  onOpenStoreConnection = openDetails,
  onSearchStores = openSearch,
  showSections = true,
  showLinkAccount = true,
  preferredStore,
  preferredStoreConnections,
  storeConnections,
  otherStores,
  refreshControl,
  unread,
}: ListProps) {
  const renderStore = (store: StoreNode) => (
    <StoreRow key={store.id} onPress={() => onConnectStore(store)} store={store}>
      <StoreStatus showArrow showLinkAccount={showLinkAccount} />
    </StoreRow>
  );
  const connected = [...preferredStoreConnections, ...storeConnections].map(
    ({ node }) => node.store.id,
  );
  const sharedStores = new Set(connected.filter((id, place) => connected.indexOf(id) < place));
  const renderConnection = (connection: StoreConnectionEdge) => {
    const { id, store, user, credentialsStatus } = connection.node;
    return (
      <StoreRow
        key={id}
        detail={sharedStores.has(store.id) ? `${fullNameOf(user)}’s account` : undefined}
        onPress={() =>
          credentialsStatus ? onOpenStoreConnection(connection) : onConnectStore(store)
        }
        store={store}
      >
        <StoreStatus
          imapiBroken={store.imapiBroken}
          showArrow
          showLinkAccount={showLinkAccount}
          status={shownStatusOf(connection.node)}
        />
      </StoreRow>
    );
  };

  const hasPreferred = !!preferredStore || preferredStoreConnections.length > 0;
  const hasOthers = storeConnections.length > 0 || otherStores.length > 0;
  return (
    <ScrollView contentContainerStyle={styles.content} refreshControl={refreshControl}>
      {hasPreferred && (
        <StoreSectionHeader
          action={showSections ? 'CHANGE' : undefined}
          onPress={() => NavigationService.navigate('SetPreferredStoreContainer')}
          title="Preferred Store"
        />
      )}
      {preferredStore && renderStore(preferredStore)}
      {preferredStoreConnections.map(renderConnection)}
      {showSections && (hasPreferred || hasOthers) && (
        <StoreSectionHeader action={zipCode} isPlace onPress={changeZip} title="Other Stores" />
      )}
      {storeConnections.map(renderConnection)}
      {otherStores.map(renderStore)}
      {unread}
      {!hasOthers && !unread && (
        <NothingNearby
          onChangeZip={changeZip}
          onSearchStores={onSearchStores}
          text={`Sorry, we can’t connect to any stores in ${zipCode}, try another zip code.`}
        />
      )}
    </ScrollView>
  );
}

type Props = Options & { loadingSaveZip: boolean };

/** The household's stores. Also shown when the user is asked in which store they have shopped. */
export function StoreListInnerContainer({ loadingSaveZip, ...props }: Props) {
  const { usersStoreConnections, ...connections } = useStoreConnections();
  const nearby = useStoresNearby(props.zipCode);
  const { defaultStoreId } = useDefaultCart();
  const query = joinQueries({
    connections: { ...connections, data: usersStoreConnections ?? undefined },
    // Without a connection, the connected stores can still be opened.
    nearby: { ...nearby, data: nearby.data ?? (nearby.error ? null : undefined) },
  });
  const unread = !nearby.data && (
    <TryAgain onPress={query.refetch} reason={whyUnread(nearby.error)} />
  );
  useLeaveWhenFailed({ data: usersStoreConnections, error: connections.error });

  if (loadingSaveZip) return <Loading />;
  return (
    <WhenKnown query={query}>
      {known => (
        <StoreList
          {...props}
          {...arrangeStores(known.connections.edges, known.nearby ?? undefined, defaultStoreId)}
          refreshControl={
            <RefreshControl
              onRefresh={query.refetch}
              refreshing={connections.loading || nearby.loading}
            />
          }
          unread={unread}
        />
      )}
    </WhenKnown>
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: 150 } });
