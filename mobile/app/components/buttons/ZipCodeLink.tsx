import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { GREEN_TEXT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = { zipCode?: string; disabled?: boolean; color?: string; onPress?: () => void };

/** The ZIP code for which stores and prices are shown. A tap changes it. */
export const ZipCodeLink = ({ zipCode, disabled, color = GREEN_TEXT, onPress }: Props) => (
  <TouchableOpacity
    accessibilityLabel={zipCode ? `Change ZIP code ${zipCode}` : undefined}
    accessibilityRole="button"
    disabled={disabled}
    hitSlop={12}
    onPress={onPress}
    style={styles.link}
  >
    <FontAwesome color={color} name="map-marker" size={18} />
    <Text style={[TEXTS.action, { color }]}>{zipCode ?? 'ENTER ZIP CODE'}</Text>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  link: { alignItems: 'center', flexDirection: 'row', gap: 6 },
});
