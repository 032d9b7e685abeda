import { StyleSheet } from 'react-native';
import { CustomImage } from '../../components/common/CustomImage';
import type { StoreNode } from '../../retailers/catalog/storeFields';

/** Stands over the text of a sheet, which names the store. */
export const StoreLogo = ({ store }: { store: StoreNode }) => (
  <CustomImage resizeMode="contain" source={{ uri: store.imageLink }} style={styles.logo} />
);

const styles = StyleSheet.create({ logo: { height: 60, marginTop: 8, width: 140 } });
