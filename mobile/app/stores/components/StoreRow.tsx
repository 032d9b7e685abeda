import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { CustomImage } from '../../components/common/CustomImage';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  store: { name: string; imageLink?: Maybe<string> };
  /** Without it the row can't be tapped. */
  onPress?: () => void;
  /** At the right end. */
  children?: ReactNode;
};

/** A retailer in a list. */
export const StoreRow = ({ store, onPress, children }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    activeOpacity={0.7}
    disabled={!onPress}
    onPress={onPress}
    style={styles.row}
  >
    <CustomImage resizeMode="contain" source={{ uri: store.imageLink }} style={styles.logo} />
    <Text numberOfLines={2} style={styles.name}>
      {store.name}
    </Text>
    {children}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 14,
    minHeight: 70,
    paddingHorizontal: 20,
  },
  logo: { height: 50, width: 60 },
  name: { color: TEXT_DARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 15 },
});
