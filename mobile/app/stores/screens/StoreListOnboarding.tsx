import { FlatList, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { FadeIn } from '../../components/waiting/FadeIn';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { joinQueries } from '../../core/data/read';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { pluralize } from '../../core/utils/units';
import type { StoreConnectionEdge } from '../../retailers/catalog/storeConnectionsCatalog';
import type { StoreNode } from '../../retailers/catalog/storeFields';
import { useStoreConnections } from '../../retailers/catalog/useStoreConnections';
import { connectionTo, isOwnStoreConnecton, shownStatusOf } from '../../retailers/connectionStatus';
import { useStoresNearby } from '../catalog/useStores';
import { AppearingRow } from '../components/AppearingRow';
import { StoreRow } from '../components/StoreRow';
import { StoreStatus } from '../components/StoreStatus';
import { retailersIn } from '../storesNearby';

const CONNECTING = ['Checking', 'Unknown'];

type Screen = ScreenProps<'StoreListOnboarding'>;

type NextButtonProps = Pick<Screen, 'navigation'> & { isConnected: boolean; wasTried: boolean };

function NextButton({ navigation, isConnected, wasTried }: NextButtonProps) {
  if (isConnected) {
    return (
      <ThemeButton
        onPress={() => navigation.navigate('SelectSpicesContainer')}
        text="Go to last step"
        wide
      />
    );
  }
  return wasTried ? (
    <ThemeButtonOutline
      onPress={() => navigation.navigate('ChoosePantryPathContainer')}
      text="Continue with manual setup"
      wide
    />
  ) : (
    <ThemeButtonOutline
      onPress={() => navigation.navigate('ConfirmNotConnectStoreContainer')}
      text="Set up manually instead"
      wide
    />
  );
}

type StoresProps = Screen & {
  connections: readonly StoreConnectionEdge[];
  stores: readonly StoreNode[];
};

function Stores({ navigation, route, connections, stores }: StoresProps) {
  const isConnected = connections.some(({ node }) =>
    ['Verified', ...CONNECTING].includes(shownStatusOf(node) ?? ''),
  );
  const statusAt = (store: StoreNode) => {
    const connection = connectionTo(connections, store.id);
    return connection && shownStatusOf(connection.node);
  };

  function open(store: StoreNode) {
    const known = connectionTo(connections, store.id)?.node;
    // Beside a housemate's account, the user can connect their own one.
    const connection = known && isOwnStoreConnecton(known.id) ? known : undefined;
    const status = connection?.credentialsStatusForCurrentDevice ?? '';
    if (CONNECTING.includes(status)) return ToastService.showToast('Connecting still in progress');
    if (status === 'Verified') return;
    navigation.navigate('ConnectStoreContainer', {
      store,
      storeConnectionId: connection?.id,
      storeLocation: connection?.storeLocation ?? undefined,
      hideTabNav: true,
      onboarding: true,
    });
  }

  return (
    <View style={styles.column}>
      <FadeIn>
        <Text style={styles.subtitle}>
          {pluralize(stores.length, 'store')} available to connect near {route.params?.zipCode}
        </Text>
        <Text accessibilityRole="header" style={styles.title}>
          {isConnected ? 'Want to connect another account?' : 'Connect your stores to Larderix'}
        </Text>
      </FadeIn>
      <FlatList
        contentContainerStyle={styles.list}
        data={stores}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <AppearingRow index={index}>
            <StoreRow onPress={() => open(item)} store={item}>
              <StoreStatus
                imapiBroken={item.imapiBroken}
                showArrow
                showLinkAccount
                status={statusAt(item)}
              />
            </StoreRow>
          </AppearingRow>
        )}
      />
      <View style={styles.action}>
        <NextButton
          isConnected={isConnected}
          navigation={navigation}
          wasTried={connections.length > 0}
        />
      </View>
    </View>
  );
}

/** Lets a new household connect its stores. */
export default function StoreListOnboarding(screen: Screen) {
  const { usersStoreConnections, ...connections } = useStoreConnections('cache-and-network');
  const query = joinQueries({
    connections: { ...connections, data: usersStoreConnections ?? undefined },
    nearby: useStoresNearby(screen.route.params?.zipCode),
  });
  return (
    <View style={styles.screen}>
      <SimpleHeader />
      <WhenKnown query={query}>
        {({ connections, nearby }) => (
          <Stores {...screen} connections={connections.edges} stores={retailersIn(nearby)} />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  column: { alignSelf: 'center', flex: 1, maxWidth: 640, width: '100%' },
  subtitle: { ...TEXTS.note, paddingHorizontal: 20 },
  title: { ...TEXTS.page, paddingHorizontal: 20, paddingTop: 6 },
  list: { paddingVertical: 20 },
  action: { padding: 20 },
});
