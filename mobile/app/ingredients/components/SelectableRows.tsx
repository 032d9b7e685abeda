import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Tick } from '../../components/buttons/Tick';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { Badge } from '../../components/pictures/Badge';
import { CustomImage } from '../../components/pictures/CustomImage';
import { getIngredientUnitQuantityString } from '../../core/amounts/ingredientAmounts';
import { TEXT_DARK } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { SelectionMark } from '../../pantry/components/SelectionMark';
import type { CartIngredient } from '../cartIngredients';
import { type MatchedPurchase, nameOfLine } from '../recipeLine';
import type { SelectableLine, SelectableProduct } from '../sortIngredients';
import { MatchingPurchaseContainer } from './MatchingPurchaseContainer';

type MissingProps = {
  id: string;
  name: string;
  amount?: string;
  selected: boolean;
  onToggle: () => void;
};

const MissingRow = ({ id, name, amount, selected, onToggle }: MissingProps) => (
  <Pressable accessible={false} onPress={onToggle} style={styles.row} tabIndex={-1}>
    <Text style={styles.name}>{name}</Text>
    {!!amount && <Text style={styles.amount}>{amount}</Text>}
    <SelectionMark id={id} name={name} onPress={onToggle} selected={selected} />
  </Pressable>
);

type IngredientProps = {
  recipeIngredient: SelectableLine;
  selected: boolean;
  onToggle: (line: SelectableLine) => void;
  scaleFactor?: number;
  /** The pantry contains the ingredient or a substitute. */
  available?: boolean;
  recipe?: { id: string };
};

/** A recipe's ingredient that can be selected. */
export const RecipeIngredient = memo(function RecipeIngredient({
  recipeIngredient,
  selected,
  onToggle,
  scaleFactor,
  available,
  recipe,
}: IngredientProps) {
  const toggle = useLatestCallback(() => onToggle(recipeIngredient));
  const { id } = recipeIngredient.node;
  const name = nameOfLine(recipeIngredient.node);
  if (!name) return null;
  const amount = getIngredientUnitQuantityString(recipeIngredient, scaleFactor);
  if (!available) {
    return <MissingRow amount={amount} id={id} name={name} onToggle={toggle} selected={selected} />;
  }
  return (
    <MatchingPurchaseContainer
      hideSubstituteActions
      ingredientQuantityString={amount}
      onOpen={toggle}
      recipe={recipe}
      recipeIngredient={recipeIngredient}
      renderRadio={() => <SelectionMark id={id} name={name} onPress={toggle} selected={selected} />}
      scaleFactor={scaleFactor}
    />
  );
});

type ProductProps = {
  product: SelectableProduct;
  /** The matching purchase in the pantry. */
  purchase?: MatchedPurchase;
  selected: boolean;
  onToggle: (productId: string) => void;
  /** Called after the product's screen has opened. */
  onClose: () => void;
};

export const Product = memo(function Product({
  product,
  purchase,
  selected,
  onToggle,
  onClose,
}: ProductProps) {
  const toggle = useLatestCallback(() => onToggle(product.id));
  const name = capitalizeEveryWordInString(product.productName ?? '');
  const { id, amount } = product;
  if (!purchase) {
    return <MissingRow amount={amount} id={id} name={name} onToggle={toggle} selected={selected} />;
  }
  return (
    <MatchingPurchaseContainer
      hideSubstituteActions
      onOpenPressed={onClose}
      purchase={purchase}
      recipeIngredient={{ amount }}
      renderRadio={() => <SelectionMark id={id} name={name} onPress={toggle} selected={selected} />}
      title={name}
    />
  );
});

type CartProps = { ingredient: CartIngredient<SelectableLine>; scaleFactor?: number };

/** An ingredient that needn't be selected, because its product is already in the cart. */
export const CartIngredientRow = ({ ingredient, scaleFactor }: CartProps) => {
  const { cartItem, recipeIngredient } = ingredient.node;
  const { product, quantity, price } = cartItem.node;
  return (
    <View style={styles.row}>
      <View>
        <CustomImage source={{ uri: getProductImage(product) }} style={styles.picture} />
        <Badge number={quantity} />
      </View>
      <View style={styles.words}>
        <Text style={styles.name}>{nameOfLine(recipeIngredient.node)}</Text>
        <Text numberOfLines={2} style={styles.productName}>
          {product?.productName}
        </Text>
        <Text style={styles.price}>{`$${(price ?? 0).toFixed(2)}`}</Text>
      </View>
      <Text style={styles.amount}>
        {getIngredientUnitQuantityString(recipeIngredient, scaleFactor)}
      </Text>
      <View style={styles.tick}>
        <Tick isSet />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { ...LINED_ROW, gap: 10, minHeight: 60, paddingHorizontal: 20, paddingVertical: 8 },
  name: { ...TEXTS.name, ...FILLS_ROW, lineHeight: 21 },
  amount: { ...TEXTS.text, maxWidth: 110, textAlign: 'right' },
  // As wide as the marks of the other rows.
  tick: { alignItems: 'center', width: 44 },
  picture: { borderRadius: 10, height: 60, width: 60 },
  words: { flex: 1, gap: 2 },
  productName: TEXTS.detail,
  price: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 12 },
});
