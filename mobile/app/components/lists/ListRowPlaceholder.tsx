import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FadingPlaceholder } from '../waiting/FadingPlaceholder';

const randomWidth = () => 100 + Math.random() * 90;

/**
 * Stands in for a row that is still loading and has a picture beside its texts. The widths vary, so
 * that the list looks natural.
 */
export function ListRowPlaceholder({ pictureSize }: { pictureSize: number }) {
  // Kept in the state, so that the bar keeps its width while the screen renders again.
  const [width] = useState(randomWidth);
  return (
    <View style={styles.row}>
      <FadingPlaceholder style={[styles.picture, { height: pictureSize, width: pictureSize }]} />
      <View style={styles.texts}>
        <FadingPlaceholder style={[styles.bar, { width }]} />
        <FadingPlaceholder style={[styles.bar, styles.shortBar]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 15, paddingHorizontal: 20, paddingVertical: 10 },
  picture: { borderRadius: 10 },
  texts: { gap: 8, justifyContent: 'center' },
  bar: { borderRadius: 4, height: 16 },
  shortBar: { width: 50 },
});
