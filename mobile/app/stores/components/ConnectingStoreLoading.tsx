import { Image, StyleSheet, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import type { Maybe } from '../../core/utils/maybe';

/**
 * Shows that the store is being connected to the pantry: both logos, with a moving sign between
 * them.
 */
export const ConnectingStoreLoading = ({ store }: { store: { imageLink?: Maybe<string> } }) => (
  <View style={styles.row}>
    <CustomImage resizeMode="contain" source={{ uri: store.imageLink }} style={styles.logo} />
    <Image
      accessible={false}
      resizeMode="contain"
      source={require('../../../assets/icons/loading.gif')}
      style={styles.movement}
    />
    <Image
      accessible={false}
      resizeMode="contain"
      source={require('../../../assets/images/logo.png')}
      style={styles.logo}
    />
  </View>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 30,
    justifyContent: 'center',
    padding: 20,
  },
  logo: { height: 65, width: 80 },
  movement: { height: 30, width: 45 },
});
