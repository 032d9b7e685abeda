import { StyleSheet, Text } from 'react-native';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';

/** Shows how much the user saves on a cart item. */
export const DiscountTag = ({ discount }: { discount: Maybe<number> }) =>
  discount ? <Text style={styles.tag}>{`$${discount.toFixed(2)} OFF`}</Text> : null;

const styles = StyleSheet.create({
  tag: {
    ...TEXTS.mark,
    backgroundColor: WARNING_RED,
    borderRadius: 4,
    overflow: 'hidden',
    paddingHorizontal: 6,
    paddingVertical: 2,
  },
});
