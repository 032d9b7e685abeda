import { StyleSheet, View } from 'react-native';
import { HeaderButton } from '../../components/buttons/HeaderButtons';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { StoreListInnerContainer } from '../components/StoreListInnerContainer';
import { useZipCode } from '../useZipCode';

/** Lists the retailers that the household has connected, and those nearby that it can connect. */
export default function StoreListContainer({ navigation }: ScreenProps<'StoreListContainer'>) {
  const { zipQuery, loadingSaveZip, changeZip } = useZipCode();
  return (
    <View style={styles.screen}>
      <SimpleHeader
        right={
          zipQuery.data && (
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
          )
        }
        title="Stores"
      />
      <WhenKnown query={zipQuery}>
        {zipCode => (
          <StoreListInnerContainer
            changeZip={changeZip}
            loadingSaveZip={loadingSaveZip}
            zipCode={zipCode}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  buttons: { flexDirection: 'row', marginRight: -10 },
});
