import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { Badge } from '../../components/pictures/Badge';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { type EdgeOrNode, toNode } from '../../core/amounts/ingredientAmounts';
import { NavigationService } from '../../core/navigation/navigationService';
import { GROUND_GRAY, LINE_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { getImage } from '../../core/utils/images';
import { useHeldIngredient } from '../../products/catalog/useIngredients';
import { openIngredientSheet, openProductOf } from '../openIngredientSheet';
import { isWater } from '../recipeIngredients';
import {
  type HeldIngredientEdge,
  type MatchedPurchase,
  nameOfLine,
  type RecipeLine,
} from '../recipeLine';
import { RecipePurchaseItem } from './RecipePurchaseItem';
import { WaterDrop } from './WaterDrop';

type Props = {
  recipeIngredient: EdgeOrNode<RecipeLine>;
  /** For ingredients that don't contain their core ingredient's id. */
  coreIngredientId?: string;
  /** Shown as the match, instead of the purchase that the pantry has. */
  purchase?: MatchedPurchase;
  title?: string;
  recipe?: { id: string };
  fromDirections?: boolean;
  scaleFactor?: number;
  showLinkIcon?: boolean;
  hideSubstituteActions?: boolean;
  /** Shows "NOT IN PANTRY" instead of the empty picture when there is no match. */
  showNotInPantryLabel?: boolean;
  badgeCount?: number;
  ingredientQuantityString?: string;
  /** Rendered beside the row if there is a match. */
  renderRadio?: () => ReactNode;
  /** A press on the match opens the sheet with all actions for the ingredient. */
  openDetailsModal?: boolean;
  disabled?: boolean;
  /** Called when the match is pressed, instead of opening something. */
  onOpen?: () => void;
  /** Called after a product's screen has opened. */
  onOpenPressed?: () => void;
};

type UnmatchedProps = Pick<
  Props,
  'showNotInPantryLabel' | 'badgeCount' | 'ingredientQuantityString'
> & {
  title: string;
  isFromTap: boolean;
  /** The pantry may have it, but hasn't been read yet. */
  isUnknown: boolean;
  onPress?: () => void;
};

const NotInPantry = () => (
  <View style={styles.label}>
    <Text style={styles.labelText}>NOT IN PANTRY</Text>
  </View>
);

const Unmatched = ({ title, isFromTap, isUnknown, onPress, ...row }: UnmatchedProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    disabled={!onPress}
    onPress={onPress}
    style={styles.unmatched}
  >
    {isFromTap && <WaterDrop />}
    {!isFromTap &&
      row.showNotInPantryLabel &&
      (isUnknown ? <FadingPlaceholder style={styles.picture} /> : <NotInPantry />)}
    {!isFromTap && !row.showNotInPantryLabel && (
      <Image source={{ uri: getImage(null) }} style={styles.picture} />
    )}
    <Text style={styles.title}>{title}</Text>
    <Badge noFloat number={row.badgeCount} secondary />
    {!!row.ingredientQuantityString && (
      <Text style={styles.amount}>{row.ingredientQuantityString}</Text>
    )}
  </TouchableOpacity>
);

/** A recipe's ingredient that finds its matching purchase in the pantry by itself. */
export function MatchingPurchaseContainer(row: Props) {
  const { recipe, purchase, onOpenPressed } = row;
  const line = toNode(row.recipeIngredient);
  const coreIngredientId = line.coreIngredient?.id ?? row.coreIngredientId;
  const held = useHeldIngredient(coreIngredientId);
  const match: HeldIngredientEdge | null | undefined = purchase ? { node: { purchase } } : held;
  const covering = match?.node?.purchase;
  const title = row.title ?? nameOfLine(line);

  if (!covering) {
    const defaultProductId = line.coreIngredient?.defaultProductId;
    const openDefaultProduct = () => {
      if (!defaultProductId) return;
      NavigationService.navigate('ProductContainer', {
        node: { product: { id: defaultProductId } },
      });
      onOpenPressed?.();
    };
    return (
      <Unmatched
        {...row}
        isFromTap={isWater({ node: line })}
        isUnknown={match === undefined}
        onPress={defaultProductId ? openDefaultProduct : undefined}
        title={title}
      />
    );
  }

  const open = () => {
    if (row.onOpen) return row.onOpen();
    if (!purchase && row.openDetailsModal && recipe) {
      openIngredientSheet({
        recipe,
        fromDirections: row.fromDirections,
        householdIngredient: match,
        purchase: covering,
        recipeIngredient: { node: line },
        coreIngredientId,
      });
      return;
    }
    openProductOf(covering);
    onOpenPressed?.();
  };

  return (
    <View style={styles.matched}>
      <RecipePurchaseItem
        disabled={row.disabled && !row.onOpen}
        hideSubstituteActions={row.hideSubstituteActions}
        householdIngredient={match}
        isSubstitute={match?.node?.isSubstitute}
        onOpen={open}
        purchase={covering}
        recipe={recipe}
        recipeIngredient={line}
        scaleFactor={row.scaleFactor}
        showLinkIcon={row.showLinkIcon}
        style={styles.item}
        title={title}
      />
      {!!row.renderRadio && (
        <View style={match?.node?.isSubstitute ? styles.radioOfFirstLine : styles.radio}>
          {row.renderRadio()}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  matched: {
    alignItems: 'flex-start',
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
  },
  item: { borderBottomWidth: 0, flex: 1 },
  // Aligned with the circles of rows without a match.
  radio: { alignSelf: 'center', marginLeft: -10, marginRight: 20 },
  radioOfFirstLine: { marginLeft: -10, marginRight: 20 },
  unmatched: { ...LINED_ROW, gap: 12, minHeight: 60, paddingHorizontal: 20, paddingVertical: 12 },
  label: {
    backgroundColor: GROUND_GRAY,
    borderRadius: 8,
    paddingHorizontal: 8,
    paddingVertical: 6,
  },
  labelText: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 10 },
  picture: { borderRadius: 10, height: 60, width: 60 },
  title: { ...TEXTS.name, ...FILLS_ROW, lineHeight: 21 },
  amount: TEXTS.text,
});
