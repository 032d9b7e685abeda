import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  store: {
    importOnline?: Maybe<boolean>;
    importInstore?: Maybe<boolean>;
    shoppingCartEnabled?: Maybe<boolean>;
  };
};

const Cell = ({ isOffered, caption }: { isOffered?: Maybe<boolean>; caption: string }) => (
  <View
    accessible
    accessibilityLabel={`${caption.replace('\n', ' ')}: ${isOffered ? 'yes' : 'no'}`}
    style={styles.cell}
  >
    <FontAwesome
      color={isOffered ? THEME_GREEN : '#C3CCDD'}
      name={isOffered ? 'check-circle' : 'times-circle'}
      size={26}
    />
    <Text style={styles.caption}>{caption}</Text>
  </View>
);

/** Shows what can be imported from a retailer. */
export const StoreImportSource = ({ store }: Props) => (
  <View style={styles.row}>
    <Cell caption={'ONLINE\nPURCHASES'} isOffered={store.importOnline} />
    <Cell caption={'IN-STORE\nPURCHASES'} isOffered={store.importInstore} />
    <Cell caption={'SHOPPING\nCART'} isOffered={store.shoppingCartEnabled} />
  </View>
);

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { alignItems: 'center', flex: 1, gap: 6, minWidth: 'auto' },
  caption: {
    color: TEXT_DARK,
    fontFamily: 'Lato-Bold',
    fontSize: 11,
    lineHeight: 15,
    textAlign: 'center',
  },
});
