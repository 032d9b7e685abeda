import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { GREEN_TEXT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { ArticleEdge } from '../catalog/articlesCatalog';

type Tagged = Pick<ArticleEdge['node'], 'coreIngredient' | 'attributes'>;

/** Returns the article's main food, followed by its attributes. */
export const badgeNamesOf = ({ coreIngredient, attributes }: Tagged) => [
  ...(coreIngredient ? [coreIngredient.name] : []),
  ...attributes.edges.map(({ node }) => node.name),
];

type Props = { names: readonly string[]; style?: StyleProp<ViewStyle> };

export const AttributeBadges = ({ names, style }: Props) =>
  names.length > 0 && (
    <View style={[styles.row, style]}>
      {names.map(name => (
        <View key={name} style={styles.badge}>
          <Text style={styles.text}>{name.toUpperCase()}</Text>
        </View>
      ))}
    </View>
  );

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  badge: {
    backgroundColor: '#EAF8F2',
    borderRadius: 16,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  text: { ...TEXTS.group, color: GREEN_TEXT, lineHeight: 16 },
});
