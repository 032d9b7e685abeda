import { memo } from 'react';
import { Image, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

/** A grey note with an information icon. */
export const InfoBanner = memo(
  ({ text, style }: { text?: string; style?: StyleProp<ViewStyle> }) => (
    <View style={[styles.banner, style]}>
      <Image source={require('../../../assets/icons/info.png')} style={styles.icon} />
      <Text style={styles.text}>{text}</Text>
    </View>
  ),
);
const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    backgroundColor: '#EAECF0',
    borderRadius: 12,
    flexDirection: 'row',
    margin: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  icon: { height: 24, width: 24 },
  text: { ...TEXTS.small, flex: 1, marginLeft: 16 },
});
