import { type DimensionValue, StyleSheet, View } from 'react-native';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';

type Props = {
  tiles: number;
  width: number;
  height: number;
  /** The widths of the two lines below each picture. */
  lines: [DimensionValue, DimensionValue];
};

/** Shown while a row of pictures with texts is loading. */
export const RowPlaceholder = ({ tiles, width, height, lines }: Props) => (
  <View style={styles.row}>
    {Array.from({ length: tiles }, (_, tile) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the tiles never change their order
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
