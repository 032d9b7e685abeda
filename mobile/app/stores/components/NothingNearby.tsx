import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { FAINT_GRAY } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  text: string;
  onChangeZip: () => void;
  /** Offers to search all stores. */
  onSearchStores?: () => void;
};

/** Shown when there is no such store near the ZIP code. */
export const NothingNearby = ({ text, onChangeZip, onSearchStores }: Props) => (
  <View style={styles.area}>
    <View style={styles.picture}>
      <FontAwesome color={FAINT_GRAY} name="map-marker" size={64} />
      <FontAwesome color="#FB1B38" name="times-circle" size={26} style={styles.mark} />
    </View>
    <Text style={styles.text}>{text}</Text>
    <ThemeButton onPress={onChangeZip} text="CHANGE ZIP CODE" wide />
    {onSearchStores && (
      <ThemeButtonOutline onPress={onSearchStores} text="SEARCH ALL STORES" wide />
    )}
  </View>
);

const styles = StyleSheet.create({
  area: { gap: 14, paddingHorizontal: 30, paddingTop: 40 },
  picture: { alignSelf: 'center' },
  mark: { backgroundColor: 'white', borderRadius: 13, bottom: 0, position: 'absolute', right: -14 },
  text: { ...TEXTS.text, lineHeight: 23, marginBottom: 10, textAlign: 'center' },
});
