import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useCart } from '../../carts/catalog/useCarts';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { CustomImage } from '../../components/pictures/CustomImage';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { NavigationService } from '../../core/navigation/navigationService';
import { closeSheet, openSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { formatCity } from '../../core/utils/formatAddress';
import { getImage } from '../../core/utils/images';

type Props = { cartId: string };

/** Asks whether the cart uses the right branch. */
function ConfirmLocationModal({ cartId }: Props) {
  const storeLocation = useCart(cartId).data?.shoppingCart?.storeLocation;
  const changeLocation = () => {
    closeSheet();
    NavigationService.navigate('ChangeCartLocationContainer', { cartId });
  };
  return (
    <BottomPanel onPressOutside={closeSheet} scrolls>
      <SheetTitle style={styles.title}>Confirm store location</SheetTitle>
      <View style={styles.place}>
        <FontAwesome color={THEME_GREEN} name="map-marker" size={64} />
        <Text style={styles.name}>{storeLocation?.name}</Text>
        <Text style={styles.address}>{storeLocation?.address}</Text>
        <Text style={styles.address}>{formatCity(storeLocation ?? {})}</Text>
      </View>
      <View style={styles.buttons}>
        <ThemeButton onPress={closeSheet} text="Confirm Location" wide />
        <TouchableOpacity
          accessibilityRole="button"
          hitSlop={8}
          onPress={changeLocation}
          style={styles.link}
        >
          <Text style={styles.linkText}>Change store location</Text>
        </TouchableOpacity>
      </View>
    </BottomPanel>
  );
}
ConfirmLocationModal.displayName = 'ConfirmLocationModal';

/** Asks a new user to check the first cart. */
export function ReviewYourCartModal({ cartId }: Props) {
  const { data } = useCart(cartId);
  const goOn = () =>
    data?.shoppingCart?.storeLocation
      ? openSheet(<ConfirmLocationModal cartId={cartId} />)
      : closeSheet();
  return (
    <BottomPanel onPressOutside={goOn} scrolls>
      <SheetTitle style={styles.title}>Review your Cart</SheetTitle>
      <CustomImage
        resizeMode="contain"
        source={{ uri: getImage('assets/images/review-your-cart.png') }}
        style={styles.picture}
      />
      <Explanation style={styles.explanation}>
        Review each item to make sure the product selected matches the item on your shopping list.
      </Explanation>
      <View style={styles.buttons}>
        <ThemeButton onPress={goOn} text="Review Shopping Cart" wide />
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  title: { borderBottomWidth: 0, paddingBottom: 6 },
  picture: { alignSelf: 'center', height: 170, marginVertical: 12, width: 260 },
  explanation: { alignSelf: 'center', paddingHorizontal: 20 },
  place: { alignItems: 'center', gap: 4, padding: 20 },
  name: { ...TEXTS.name, marginTop: 8 },
  address: TEXTS.note,
  buttons: { padding: 20 },
  link: { alignSelf: 'center', marginTop: 16 },
  linkText: TEXTS.link,
});
