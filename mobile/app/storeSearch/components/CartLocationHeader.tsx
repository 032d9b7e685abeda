import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  storeImageLink?: Maybe<string>;
  storeLocationName?: Maybe<string>;
  /** Lets the user choose another store, where that is possible. */
  onPress?: () => void;
};

/** Shows the store whose products are listed. */
export const CartLocationHeader = ({ storeImageLink, storeLocationName, onPress }: Props) => (
  <TouchableOpacity
    accessibilityLabel={`You're shopping at ${storeLocationName ?? 'a store'}`}
    accessibilityRole={onPress ? 'button' : undefined}
    disabled={!onPress}
    onPress={onPress}
    style={styles.row}
  >
    <CustomImage
      contentPosition="left"
      resizeMode="contain"
      source={{ uri: storeImageLink }}
      style={styles.logo}
    />
    <View style={styles.words}>
      {!!storeLocationName && (
        <>
          <Text style={styles.intro}>You're shopping at</Text>
          <View style={styles.place}>
            <FontAwesome color={THEME_GREEN} name="map-marker" size={14} />
            <Text numberOfLines={1} style={styles.name}>
              {storeLocationName}
            </Text>
          </View>
        </>
      )}
    </View>
    {!!onPress && <FontAwesome color={THEME_GREEN} name="map-marker" size={26} />}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: {
    ...LINED_ROW,
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 1,
    gap: 14,
    minHeight: 54,
    paddingHorizontal: 20,
    paddingVertical: 8,
  },
  logo: { height: 32, width: 70 },
  words: { flex: 1, gap: 2 },
  intro: TEXTS.detail,
  place: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  name: { ...TEXTS.label, flexShrink: 1 },
});
