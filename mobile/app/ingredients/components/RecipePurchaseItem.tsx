import { memo, type ReactNode } from 'react';
import { Image, type StyleProp, Text, TouchableOpacity, View, type ViewStyle } from 'react-native';
import { describeMatch } from '../../accounts/substitutionLevels';
import { getPurchaseCircle } from '../../components/pictures/purchaseCircle';
import { TransparentImagePercent } from '../../components/pictures/TransparentImagePercent';
import { Loading } from '../../components/waiting/Loading';
import { type EdgeOrNode, toNode } from '../../core/amounts/ingredientAmounts';
import { GROUND_GRAY, LINE_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';
import { TEXTS } from '../../core/theme/texts';
import { getProductImage } from '../../core/utils/images';
import type { Maybe } from '../../core/utils/maybe';
import {
  capitalizeEveryWordInString,
  shortenTitle,
  shortenTitleWithDots,
} from '../../core/utils/text';
import { useCurrentPurchase } from '../../pantry/catalog/useCurrentPurchase';
import { isConsumed } from '../../products/purchaseRecord';
import { openIngredientSheet, openProductOf } from '../openIngredientSheet';
import {
  type HeldIngredientEdge,
  type MatchedPurchase,
  nameOfLine,
  type RecipeLine,
} from '../recipeLine';
import { IngredientAmount } from './IngredientAmount';
import { MissingMark } from './MissingMark';

const LONGEST_PRODUCT_NAME = 45;
/** Beside a word longer than this, there is no room for an icon in front of the amount. */
const LONG_WORD = 10;

type RecipePurchaseItemProps = {
  recipeIngredient: EdgeOrNode<RecipeLine>;
  /** The household's purchase for the ingredient. */
  purchase?: Maybe<MatchedPurchase>;
  householdIngredient?: Maybe<HeldIngredientEdge>;
  /** The purchase isn't an exact match, but can replace the ingredient. */
  isSubstitute?: Maybe<boolean>;
  scaleFactor?: number;
  title?: string;
  recipe?: { id: string };
  fromDirections?: boolean;
  /** Called when the row is pressed, instead of opening the ingredient's sheet. */
  onOpen?: () => void;
  disabled?: boolean;
  showLinkIcon?: boolean;
  hideSubstituteActions?: boolean;
  style?: StyleProp<ViewStyle>;
};

type Covered = RecipePurchaseItemProps & { line: RecipeLine; purchase: MatchedPurchase };

function open(row: Covered) {
  const { onOpen, recipe, line, purchase, householdIngredient, fromDirections } = row;
  if (onOpen) return onOpen();
  if (!recipe) return openProductOf(purchase);
  openIngredientSheet({
    recipe,
    fromDirections,
    purchase,
    recipeIngredient: { node: line },
    householdIngredient,
    coreIngredientId: householdIngredient?.node?.ingredient?.id,
  });
}

const Chevron = () => (
  <Image
    resizeMode="contain"
    source={require('../../../assets/icons/chevron-right.png')}
    style={styles.chevron}
  />
);

/** Shows the number of matching purchases if there are several. */
const Options = ({ count }: { count: number }) =>
  count > 1 && (
    <View style={styles.options}>
      <Image
        source={require('../../../assets/icons/recipe/pantry-apple.png')}
        style={styles.apple}
      />
      <Text style={styles.optionsText}>{count} OPTIONS</Text>
    </View>
  );

const Picture = ({ purchase, circle }: { purchase: MatchedPurchase; circle: ViewStyle }) => (
  <View style={styles.pictureBox}>
    {isConsumed(purchase) ? (
      <Loading />
    ) : (
      <TransparentImagePercent
        source={{ uri: getProductImage(purchase.product) }}
        style={styles.picture}
        visibleFraction={purchase.availableQuantity ?? undefined}
      />
    )}
    {getPurchaseCircle({ node: purchase }, undefined, undefined, circle)}
  </View>
);

const Words = ({
  title,
  line,
  children,
}: {
  title: string;
  line: RecipeLine;
  children?: ReactNode;
}) => (
  <View style={styles.words}>
    <Text style={styles.title}>{title}</Text>
    {!!line.preparationNotes && (
      <Text numberOfLines={2} style={styles.notes}>
        {line.preparationNotes}
      </Text>
    )}
    {children}
  </View>
);

function DirectRow({ line, purchase, householdIngredient, ...row }: Covered) {
  const { product } = purchase;
  const { exactMatchCount, substitutionMatchCount } = householdIngredient?.node ?? {};
  const title =
    row.title || nameOfLine(line) || shortenTitle(product?.productName, LONGEST_PRODUCT_NAME);
  const hasLongWord = title.split(' ').some(word => word.length > LONG_WORD);
  return (
    <View style={styles.line}>
      <Picture circle={styles.circleRight} purchase={purchase} />
      <Words line={line} title={title}>
        <Options count={(exactMatchCount ?? 0) + (substitutionMatchCount ?? 0)} />
      </Words>
      <View style={[styles.end, hasLongWord && styles.stacked]}>
        <IngredientAmount line={line} scaleFactor={row.scaleFactor} />
        {row.showLinkIcon && (
          <Image source={require('../../../assets/icons/link.png')} style={styles.link} />
        )}
      </View>
      {!row.hideSubstituteActions && <Chevron />}
    </View>
  );
}

function SubstituteRow({ line, purchase, householdIngredient, ...row }: Covered) {
  const { product } = purchase;
  const { label, color } = describeMatch(householdIngredient?.node?.substitutionLevel);
  const substitute = product?.coreIngredient?.name || product?.productName || '';
  return (
    <>
      <View style={styles.line}>
        {!row.hideSubstituteActions && <MissingMark />}
        <Words
          line={line}
          title={
            shortenTitleWithDots(nameOfLine(line)) ||
            shortenTitle(product?.productName, LONGEST_PRODUCT_NAME)
          }
        />
        <IngredientAmount line={line} scaleFactor={row.scaleFactor} />
        {!row.hideSubstituteActions && <Chevron />}
      </View>
      <View style={[styles.line, styles.substitute]}>
        <Image
          source={require('../../../assets/icons/recipe/substitute-arrow.png')}
          style={[styles.arrow, { tintColor: color }]}
        />
        <Picture circle={styles.circleLeft} purchase={purchase} />
        <View style={styles.words}>
          <Text style={styles.title}>
            {capitalizeEveryWordInString(shortenTitleWithDots(substitute))}
          </Text>
          <Text style={[styles.level, { color }]}>{label}</Text>
          <Options count={householdIngredient?.node?.substitutionMatchCount ?? 0} />
        </View>
      </View>
    </>
  );
}

function CoveredLine(row: Covered) {
  // Reads the purchase again, because its quantity may change while the row is on screen.
  const purchase = useCurrentPurchase(row.purchase);
  const Layout = row.isSubstitute ? SubstituteRow : DirectRow;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={row.disabled}
      onPress={() => open(row)}
      style={[styles.row, row.style]}
    >
      <Layout {...row} purchase={purchase} />
    </TouchableOpacity>
  );
}

/** A recipe's ingredient with the purchase in the pantry that covers or replaces it. */
export const RecipePurchaseItem = memo(function RecipePurchaseItem(row: RecipePurchaseItemProps) {
  const { purchase, isSubstitute } = row;
  if (!purchase || !(isSubstitute || purchase.product)) return <View />;
  return <CoveredLine {...row} line={toNode(row.recipeIngredient)} purchase={purchase} />;
});

const styles = ResponsiveStyleSheet.create({
  row: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, paddingVertical: 12 },
  line: { alignItems: 'center', flexDirection: 'row', gap: 12, paddingHorizontal: 20 },
  substitute: { paddingTop: 10 },
  pictureBox: { height: 60, width: 60 },
  picture: { borderRadius: 10, height: 60, width: 60 },
  circleRight: { bottom: -5, left: 42 },
  circleLeft: { bottom: -5, left: -8, marginLeft: 0, transform: [] },
  words: { flex: 1 },
  title: { ...TEXTS.name, lineHeight: 21 },
  notes: TEXTS.aside,
  level: { fontFamily: 'Lato-Bold', fontSize: 12, marginTop: 2 },
  end: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  stacked: { alignItems: 'flex-end', flexDirection: 'column', gap: 2 },
  link: { height: 30, width: 30 },
  chevron: { height: 16, opacity: 0.5, width: 16 },
  options: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    backgroundColor: GROUND_GRAY,
    borderRadius: 10,
    flexDirection: 'row',
    gap: 4,
    marginTop: 5,
    paddingHorizontal: 8,
    paddingVertical: 3,
  },
  apple: { height: 12, width: 12 },
  optionsText: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 10, letterSpacing: 0.5 },
  arrow: { height: 30, width: 30 },
});
