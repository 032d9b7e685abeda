import { StyleSheet } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import type { StoreNode } from '../../retailers/catalog/storeFields';

/**
 * The store's logo above the text of a sheet. It needs no label, because the text contains the
 * store's name.
 */
export const StoreLogo = ({ store }: { store: StoreNode }) => (
  <CustomImage resizeMode="contain" source={{ uri: store.imageLink }} style={styles.logo} />
);

const styles = StyleSheet.create({ logo: { height: 60, marginTop: 8, width: 140 } });
