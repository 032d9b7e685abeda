import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  store: { name: string; imageLink?: Maybe<string> };
  /** Without it the row can't be tapped. */
  onPress?: () => void;
  /** Shown below the store. */
  detail?: string;
  /** Shown at the right end. */
  children?: ReactNode;
};

/** A retailer in a list. */
export const StoreRow = ({ store, onPress, detail, children }: Props) => (
  <TouchableOpacity
    accessibilityRole={onPress && 'button'}
    activeOpacity={0.7}
    disabled={!onPress}
    onPress={onPress}
    style={styles.row}
  >
    <View style={styles.store}>
      {store.imageLink ? (
        // The logo shows the retailer's name, so it needs no text beside it.
        <CustomImage
          accessibilityLabel={store.name}
          contentPosition="left"
          resizeMode="contain"
          source={{ uri: store.imageLink }}
          style={styles.logo}
        />
      ) : (
        <Text numberOfLines={2} style={styles.name}>
          {store.name}
        </Text>
      )}
      {!!detail && <Text style={styles.detail}>{detail}</Text>}
    </View>
    {children}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 14, minHeight: 70, paddingHorizontal: 20, paddingVertical: 8 },
  store: { flex: 1 },
  logo: { height: 44, width: 104 },
  name: TEXTS.name,
  detail: TEXTS.detail,
});
