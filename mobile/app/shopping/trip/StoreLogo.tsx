import { StyleSheet } from 'react-native';
import { CustomImage } from '../../components/common/CustomImage';
import type { StoreNode } from '../../retailers/catalog/storeFields';

/** Shows over a sheet's text which store it is about. */
export const StoreLogo = ({ store }: { store: StoreNode }) => (
  <CustomImage
    accessibilityLabel={store.name}
    resizeMode="contain"
    source={{ uri: store.imageLink }}
    style={styles.logo}
  />
);

const styles = StyleSheet.create({ logo: { height: 60, marginTop: 8, width: 140 } });
