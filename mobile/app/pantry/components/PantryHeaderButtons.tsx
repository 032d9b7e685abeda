import { Image, StyleSheet, TouchableOpacity, View } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXT_DARK } from '../../core/theme/colors';

type Props = { onOptions: () => void; optionsLabel: string };

/** The buttons beside the pantry's search field: the barcode scanner and the menu. */
export const PantryHeaderButtons = ({ onOptions, optionsLabel }: Props) => (
  <View style={styles.buttons}>
    <TouchableOpacity
      accessibilityLabel="Scan a barcode"
      accessibilityRole="button"
      onPress={() => NavigationService.navigate('BarcodeScanner')}
      style={styles.button}
    >
      <Image source={require('../../../assets/icons/barcode.png')} style={styles.barcode} />
    </TouchableOpacity>
    <TouchableOpacity
      accessibilityLabel={optionsLabel}
      accessibilityRole="button"
      onPress={onOptions}
      style={styles.button}
    >
      <Image source={require('../../../assets/icons/options.png')} style={styles.options} />
    </TouchableOpacity>
  </View>
);

const styles = StyleSheet.create({
  buttons: { alignItems: 'center', flexDirection: 'row', paddingRight: 10 },
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  barcode: { height: 29, tintColor: 'black', width: 29 },
  options: { height: 26, tintColor: TEXT_DARK, width: 26 },
});
