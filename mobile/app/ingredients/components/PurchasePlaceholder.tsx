import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';

const BAR_WIDTH = 60;
const VARIATION = 10;

/**
 * Stands in for a purchase that is still loading. The sizes vary, so that the list looks natural.
 */
export const PurchasePlaceholder = () => {
  const [width] = useState(() => BAR_WIDTH + Math.random() * VARIATION);
  return (
    <View style={styles.tile}>
      <FadingPlaceholder style={styles.picture} />
      <View style={styles.centred}>
        <FadingPlaceholder style={[styles.bar, { width }]} />
        <FadingPlaceholder style={[styles.bar, styles.second, { width: width - 5 }]} />
        <FadingPlaceholder style={[styles.bar, styles.last, { width: width - 10 }]} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    borderColor: '#EAECF0',
    borderRadius: 10,
    borderWidth: 1,
    gap: 10,
    padding: 10,
  },
  picture: { borderRadius: 10, height: 60, width: 60 },
  centred: { alignItems: 'center' },
  bar: { borderRadius: 4, height: 10 },
  second: { marginTop: 5 },
  last: { height: 8, marginTop: 10 },
});
