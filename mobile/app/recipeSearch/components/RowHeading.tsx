import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  title: string;
  /** Opens all that the row is the beginning of. */
  onSeeAll?: () => void;
  /** While there is nothing to see yet, only the title stands there. */
  noSeeAll?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The title over a row that scrolls sideways. */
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
  title: { ...TEXTS.title, flex: 1 },
  seeAll: TEXTS.link,
});
