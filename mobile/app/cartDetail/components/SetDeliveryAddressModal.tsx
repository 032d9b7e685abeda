import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, View } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { closeSheet } from '../../core/sheets';
import { THEME_GREEN } from '../../core/theme/colors';

/** Explains why the screen behind it asks for an address. */
export const SetDeliveryAddressModal = () => (
  <BottomPanel onPressOutside={closeSheet} scrolls>
    <SheetTitle style={styles.title}>Set Delivery Address</SheetTitle>
    <View style={styles.content}>
      <FontAwesome color={THEME_GREEN} name="map-marker" size={64} />
      <Explanation>
        Set your delivery address to make sure you are seeing accurate pricing and product
        availability.
      </Explanation>
      <ThemeButton onPress={closeSheet} text="Continue" wide />
    </View>
  </BottomPanel>
);
SetDeliveryAddressModal.displayName = 'SetDeliveryAddressModal';

const styles = StyleSheet.create({
  title: { borderBottomWidth: 0, paddingBottom: 6 },
  content: { alignItems: 'center', gap: 14, padding: 20 },
});
