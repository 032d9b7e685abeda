import { ScrollView, StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { useSheet } from '../../core/sheets';
import { pluralize } from '../../core/utils/units';
import { ProductItem } from '../../products/components/ProductItem';

type Line = {
  id: string;
  product: { id: string; productName: string; largeImageFile: string | null } | null;
};

type Props = { storeName: string; cartItems: readonly Line[] };

/** Lists the products that the retailer didn't accept. */
export function ItemsNotTransferredModal({ storeName, cartItems }: Props) {
  const { closeSheet } = useSheet();
  return (
    <BottomPanel onPressOutside={closeSheet} style={styles.panel}>
      <SheetTitle>Transfer error</SheetTitle>
      <Explanation style={styles.text}>
        {`${pluralize(cartItems.length, 'item')} failed to transfer to ${storeName}.\nTry searching for them on the next screen to add them to your cart.`}
      </Explanation>
      <ScrollView style={styles.items}>
        {cartItems.map(
          ({ id, product }) => !!product && <ProductItem error key={id} product={product} />,
        )}
      </ScrollView>
      <View style={styles.footer}>
        <ThemeButton onPress={closeSheet} text="Continue" wide />
      </View>
    </BottomPanel>
  );
}
ItemsNotTransferredModal.displayName = 'ItemsNotTransferredModal';

const styles = StyleSheet.create({
  panel: { height: '90%' },
  text: { alignSelf: 'center', paddingHorizontal: 20, paddingVertical: 14 },
  items: { flex: 1 },
  footer: { paddingBottom: 16, paddingHorizontal: 20, paddingTop: 8 },
});
