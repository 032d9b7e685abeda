import { StyleSheet, View } from 'react-native';
import { HeaderButton } from '../../components/common/HeaderButtons';
import { Loading } from '../../components/common/Loading';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { StoreListInnerContainer } from '../components/StoreListInnerContainer';
import { useZipCode } from '../useZipCode';

/** Lists the retailers that the household has connected, and those nearby that it can connect. */
export default function StoreListContainer({ navigation }: ScreenProps<'StoreListContainer'>) {
  const { zipCode, loadingSaveZip, changeZip } = useZipCode();
  if (!zipCode) {
    return (
      <View style={styles.screen}>
        <SimpleHeader title="Stores" />
        <Loading />
      </View>
    );
  }
  return (
    <View style={styles.screen}>
      <SimpleHeader
        right={
          <View style={styles.buttons}>
            <HeaderButton
              icon={require('../../../assets/icons/shoppingList/receipt.png')}
              label="Receipts"
              onPress={() => navigation.navigate('InvoiceListContainer')}
              size={24}
            />
            <HeaderButton
              icon={require('../../../assets/icons/shoppingList/plus-white.png')}
              label="Search all stores"
              onPress={() => navigation.navigate('SearchStoreContainer')}
              size={22}
            />
          </View>
        }
        title="Stores"
      />
      <StoreListInnerContainer
        changeZip={changeZip}
        loadingSaveZip={loadingSaveZip}
        zipCode={zipCode}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  buttons: { flexDirection: 'row', marginRight: -10 },
});
