import { memo } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';

type Props = {
  isInShoppingList?: boolean;
  addProductToPlan?: () => void;
  addToShoppingList?: () => void;
  removeFromShoppingList?: () => void;
  onCreatePurchase?: () => void;
  style?: StyleProp<ViewStyle>;
};

type Action = {
  label: string;
  icon: ImageSourcePropType;
  size: { height: number; width: number };
  onPress?: () => void;
};

/**
 * The actions for a product: adding it to the plan, the shopping list or the pantry. An action
 * without a handler isn't shown.
 */
export const ProductActionsCard = memo(function ProductActionsCard({
  isInShoppingList = false,
  addProductToPlan,
  addToShoppingList,
  removeFromShoppingList,
  onCreatePurchase,
  style,
}: Props) {
  const actions: Action[] = [
    {
      label: 'ADD TO PLAN',
      icon: require('../../../assets/icons/tabBar/plan.png'),
      size: { height: 23, width: 23 },
      onPress: addProductToPlan,
    },
    isInShoppingList
      ? {
          label: 'REMOVE FROM LIST',
          icon: require('../../../assets/icons/productOptions/trash.png'),
          size: { height: 24, width: 22 },
          onPress: removeFromShoppingList,
        }
      : {
          label: 'ADD TO LIST',
          icon: require('../../../assets/icons/shop.png'),
          size: { height: 34, width: 34 },
          onPress: addToShoppingList,
        },
    {
      label: 'ADD TO PANTRY',
      icon: require('../../../assets/icons/tabBar/pantry-green.png'),
      size: { height: 26, width: 26 },
      onPress: onCreatePurchase,
    },
  ];
  const offered = actions.filter(({ onPress }) => onPress);
  return (
    <View style={[styles.card, style]}>
      {offered.map(({ label, icon, size, onPress }, position) => (
        <TouchableOpacity
          accessibilityRole="button"
          key={label}
          onPress={onPress}
          style={[styles.action, position > 0 && styles.divided]}
        >
          <View style={styles.icon}>
            <Image resizeMode="contain" source={icon} style={size} />
          </View>
          <Text style={styles.label}>{label}</Text>
        </TouchableOpacity>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    borderColor: LINE_GRAY,
    borderBottomWidth: 5,
    borderTopWidth: 5,
    flexDirection: 'row',
    paddingVertical: 12,
  },
  action: {
    alignItems: 'center',
    borderLeftColor: 'transparent',
    borderLeftWidth: 1,
    flex: 1,
    gap: 6,
    paddingHorizontal: 4,
    paddingVertical: 6,
  },
  divided: { borderLeftColor: LINE_GRAY },
  icon: { alignItems: 'center', height: 34, justifyContent: 'center' },
  label: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 12, textAlign: 'center' },
});
