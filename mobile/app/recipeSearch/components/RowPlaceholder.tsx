import { type DimensionValue, StyleSheet, View } from 'react-native';
import { FadingPlaceholder } from '../../components/common/FadingPlaceholder';

type Props = {
  tiles: number;
  width: number;
  height: number;
  /** How wide the two lines under each picture are. */
  lines: [DimensionValue, DimensionValue];
};

/** Holds the place of a row's pictures and texts until they have come. */
export const RowPlaceholder = ({ tiles, width, height, lines }: Props) => (
  <View style={styles.row}>
    {Array.from({ length: tiles }, (_, tile) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same
      <View key={tile} style={[styles.tile, { width }]}>
        <FadingPlaceholder style={[styles.picture, { height, width }]} />
        {lines.map(line => (
          <FadingPlaceholder key={String(line)} style={[styles.line, { width: line }]} />
        ))}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, overflow: 'hidden', paddingHorizontal: 20 },
  tile: { gap: 8 },
  picture: { borderRadius: 10 },
  line: { borderRadius: 4, height: 14 },
});
