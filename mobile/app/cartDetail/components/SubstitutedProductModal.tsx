import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { getSubstitutedProduct } from '../../carts/cartItems';
import { useCart } from '../../carts/catalog/useCarts';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { useWhen } from '../../components/hooks/useWhen';
import { CustomImage } from '../../components/pictures/CustomImage';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';
import { type OpenedLine, useOpenedLine } from '../useOpenedLine';

type PicturedProduct = { productName?: Maybe<string>; largeImageFile?: Maybe<string> };

const Product = ({ product, label }: { product: Maybe<PicturedProduct>; label?: string }) => (
  <View style={styles.product}>
    {!!label && <Text style={styles.label}>{label}</Text>}
    <CustomImage
      resizeMode="contain"
      source={{ uri: getProductImage(product) }}
      style={styles.picture}
    />
    <Text numberOfLines={2} style={styles.name}>
      {product?.productName}
    </Text>
  </View>
);

type SubstitutionProps = {
  wanted: PicturedProduct;
  offered: Maybe<PicturedProduct>;
  words: string;
  labels?: [wanted: string, offered: string];
};

/** Shows the wanted product beside the one in the cart. */
export const Substitution = ({ wanted, offered, words, labels = ['', ''] }: SubstitutionProps) => (
  <View style={styles.products}>
    <Product label={labels[0]} product={wanted} />
    <View style={styles.middle}>
      <FontAwesome color={TEXT_SOFT} name="exchange" size={22} />
      <Text style={styles.words}>{words}</Text>
    </View>
    <Product label={labels[1]} product={offered} />
  </View>
);

/** Explains why a cart item contains a different product than the shopping list. */
export function SubstitutedProductModal(opened: OpenedLine) {
  const { closeSheet } = useSheet();
  const { data } = useCart(opened.cartId);
  const line = useOpenedLine(data?.shoppingCart, opened.slItemIds);
  const wanted = line && getSubstitutedProduct(line);
  // Another member may have chosen a product in the meantime.
  useWhen(line && !wanted, closeSheet);
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <SheetTitle style={styles.title}>A substitution was made</SheetTitle>
      <Explanation style={styles.explanation}>
        We couldn't find the exact product you added at the retailer. However, we found another one
        you might like.
      </Explanation>
      {!!wanted && <Substitution offered={line.node.product} wanted={wanted} words="SWAPPED FOR" />}
      <View style={styles.buttons}>
        <ThemeButtonOutline
          onPress={() => {
            closeSheet();
            NavigationService.navigate('SwapProductContainer', opened);
          }}
          text="Swap this product"
          wide
        />
        <ThemeButton onPress={closeSheet} text="Go back to Shopping Cart" wide />
      </View>
    </BottomPanel>
  );
}
SubstitutedProductModal.displayName = 'SubstitutedProductModal';

const styles = StyleSheet.create({
  title: { borderBottomWidth: 0, paddingBottom: 6 },
  explanation: { alignSelf: 'center', paddingHorizontal: 20 },
  products: { flexDirection: 'row', gap: 4, paddingHorizontal: 4, paddingVertical: 20 },
  product: { alignItems: 'center', flex: 1, gap: 8 },
  label: TEXTS.group,
  picture: { height: 90, width: 90 },
  name: { ...TEXTS.label, textAlign: 'center' },
  middle: { alignItems: 'center', gap: 6, justifyContent: 'center', maxWidth: '32%' },
  words: { ...TEXTS.group, textAlign: 'center' },
  buttons: { paddingBottom: 20, paddingHorizontal: 20 },
});
