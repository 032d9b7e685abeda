import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { besideText, TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  name: Maybe<string>;
  picture: Maybe<string>;
  /** In dollars. */
  price: string | number;
  size?: string;
  pricePerUnit?: string;
  onOpen: () => void;
  /** Missing for the product that is already in the cart. */
  onSwap?: () => void;
};

/** A product that the user can put into the cart instead of the present one. */
export const SwapCandidateRow = ({
  name,
  picture,
  price,
  size,
  pricePerUnit,
  onOpen,
  onSwap,
}: Props) => (
  <View style={styles.row}>
    <TouchableOpacity accessibilityRole="button" onPress={onOpen} style={styles.product}>
      <CustomImage
        resizeMode="contain"
        source={{ uri: getProductImage({ largeImageFile: picture }) }}
        style={styles.picture}
      />
      <View style={styles.words}>
        <Text style={styles.name}>{name}</Text>
        {!!size && <Text style={styles.detail}>{size}</Text>}
      </View>
      <View style={styles.prices}>
        <Text style={styles.price}>{`$${price}`}</Text>
        {!!pricePerUnit && <Text style={styles.detail}>{pricePerUnit}</Text>}
      </View>
    </TouchableOpacity>
    <View style={styles.swap}>
      {!!onSwap && (
        <IconButton
          color={THEME_GREEN}
          label={`Swap to ${name}`}
          name="exchange"
          onPress={onSwap}
          size={20}
        />
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, paddingLeft: 20, paddingRight: 10 },
  product: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 10, paddingVertical: 12 },
  picture: { height: besideText(60), width: besideText(60) },
  words: { flex: 1, gap: 4 },
  name: TEXTS.name,
  detail: TEXTS.detail,
  prices: { alignItems: 'flex-end', gap: 4 },
  price: TEXTS.name,
  swap: { alignItems: 'center', width: 40 },
});
