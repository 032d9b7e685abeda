import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';

type Props = {
  title: string;
  /** Opens the whole list, of which the row shows the beginning. */
  onSeeAll?: () => void;
  /** Hides the "see all" link, for example while the row is empty. */
  noSeeAll?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The title above a row that scrolls sideways. */
export const RowHeading = ({ title, onSeeAll, noSeeAll, style }: Props) => (
  <View style={[styles.heading, style]}>
    <Text accessibilityRole="header" onPress={onSeeAll} style={styles.title}>
      {title}
    </Text>
    {!!onSeeAll && !noSeeAll && (
      <Pressable
        accessibilityLabel={`See all of ${title}`}
        accessibilityRole="button"
        hitSlop={12}
        onPress={onSeeAll}
      >
        <Text style={styles.seeAll}>SEE ALL</Text>
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  heading: { alignItems: 'center', flexDirection: 'row', gap: 12, paddingHorizontal: 20 },
  title: { ...TEXTS.title, ...FILLS_ROW },
  seeAll: TEXTS.action,
});
