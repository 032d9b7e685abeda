import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { GREEN_GROUND } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import type { StoreLocationNode } from '../catalog/storesCatalog';

type Branch = Omit<StoreLocationNode, 'store'>;

type Props<Location> = {
  location: Location;
  isSelected: boolean;
  isCurrent: boolean;
  disabled: boolean;
  onSelect: (location: Location) => void;
};

/** A branch of a retailer, in a list of which one is chosen. */
export const BranchRow = <Location extends Branch>({
  location,
  isSelected,
  isCurrent,
  disabled,
  onSelect,
}: Props<Location>) => (
  <TouchableOpacity
    accessibilityRole="radio"
    aria-checked={isSelected}
    disabled={disabled || isSelected}
    onPress={() => onSelect(location)}
    style={[styles.location, isSelected && styles.selected]}
  >
    <View style={styles.place}>
      <Text style={styles.name}>{location.name}</Text>
      {!!location.address && <Text style={styles.address}>{location.address}</Text>}
      <Text style={styles.address}>
        {location.city}, {location.state} {location.zipCode}
      </Text>
    </View>
    <Text style={styles.select}>{isCurrent ? 'Current store' : 'Select'}</Text>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  location: { ...LINED_ROW, gap: 12, paddingHorizontal: 20, paddingVertical: 14 },
  selected: { backgroundColor: GREEN_GROUND },
  place: { flex: 1, gap: 3 },
  name: TEXTS.name,
  address: TEXTS.detail,
  select: TEXTS.link,
});
