import { memo, type ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  text?: string;
  style?: StyleProp<ViewStyle>;
  /** Shown below the text. */
  children?: ReactNode;
};

/** A grey note with an information icon. */
export const InfoBanner = memo(({ text, style, children }: Props) => (
  <View style={[styles.banner, style]}>
    <Image source={require('../../../assets/icons/info.png')} style={styles.icon} />
    <View style={styles.content}>
      <Text style={TEXTS.small}>{text}</Text>
      {children}
    </View>
  </View>
));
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
  content: { flex: 1, marginLeft: 16 },
});
