import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { CustomImage } from '../../components/pictures/CustomImage';
import { LINE_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';

type Props = {
  store: { name: string; imageLink?: Maybe<string> };
  title: string;
  subtitle: string;
  onPress: () => void;
  /** Shown instead of the arrow. */
  children?: ReactNode;
};

/** The pantry's row about a store connection. */
export const StoreBadge = ({ store, title, subtitle, onPress, children }: Props) => (
  <TouchableOpacity accessibilityRole="button" onPress={onPress} style={styles.row}>
    <CustomImage
      accessibilityLabel={store.name}
      contentPosition="left"
      resizeMode="contain"
      source={{ uri: store.imageLink }}
      style={styles.logo}
    />
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.subtitle}>{subtitle}</Text>
    </View>
    {children ?? <FontAwesome color={TEXT_SOFT} name="angle-right" size={22} />}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 12,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 14,
    marginBottom: 10,
    marginHorizontal: 20,
    padding: 12,
  },
  logo: { height: 36, width: 60 },
  texts: { flex: 1, gap: 3 },
  title: TEXTS.name,
  subtitle: { ...TEXTS.detail, lineHeight: 17 },
});
