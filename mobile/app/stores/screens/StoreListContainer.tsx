import { StyleSheet, View } from 'react-native';
import { IconButton } from '../../components/common/IconButton';
import Loading from '../../components/common/Loading';
import SimpleHeader from '../../components/common/SimpleHeader';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_DARK } from '../../core/theme/colors';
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
            <IconButton
              color={TEXT_DARK}
              hitSlop={8}
              label="Receipts"
              name="file-text-o"
              onPress={() => navigation.navigate('InvoiceListContainer')}
              size={20}
            />
            <IconButton
              color={TEXT_DARK}
              hitSlop={8}
              label="Search all stores"
              name="plus"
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
  buttons: { flexDirection: 'row', gap: 18 },
});
