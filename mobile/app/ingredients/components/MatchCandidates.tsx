import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { describeMatch } from '../../accounts/substitutionLevels';
import { HorizontalArrowScrollView } from '../../components/common/HorizontalArrowScrollView';
import { getPurchaseCircle } from '../../components/common/purchaseCircle';
import { TransparentImagePercent } from '../../components/common/TransparentImagePercent';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { getProductImage } from '../../core/utils/images';
import { shortenTitleWithDots } from '../../core/utils/text';
import { isInStock } from '../../pantry/purchaseRecord';
import type { MatchedPurchase } from '../recipeLine';
import { PurchasePlaceholder } from './PurchasePlaceholder';

type Props = {
  title: string;
  /** Undefined while they are being read. */
  matches?: readonly MatchedPurchase[];
  selectedId?: string;
  onSelect: (purchase?: MatchedPurchase) => void;
  isCompact?: boolean;
};

type CardProps = { purchase: MatchedPurchase; isSelected: boolean; onPress: () => void } & Pick<
  Props,
  'isCompact'
>;

function Card({ purchase, isSelected, onPress, isCompact }: CardProps) {
  const level = purchase.matchedSubstitutionLevel;
  const match = level ? describeMatch(level) : undefined;
  const side = isCompact ? 40 : 50;
  return (
    <TouchableOpacity
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.card, isCompact && styles.compactCard, isSelected && styles.selected]}
    >
      <View>
        <TransparentImagePercent
          source={{ uri: getProductImage(purchase.product) }}
          style={[styles.picture, { height: side, width: side }]}
          visibleFraction={purchase.availableQuantity ?? undefined}
        />
        {isInStock(purchase) &&
          getPurchaseCircle({ node: purchase }, side - 16, undefined, styles.circle)}
      </View>
      <Text style={styles.name}>
        {shortenTitleWithDots(purchase.product?.productName ?? '', isCompact ? 15 : 25)}
      </Text>
      {!!match && <Text style={[styles.level, { color: match.color }]}>{match.label}</Text>}
    </TouchableOpacity>
  );
}

/** The other purchases that would do, to choose one of. */
export function MatchCandidates({ title, matches, selectedId, onSelect, isCompact }: Props) {
  if (matches?.length === 0) return null;
  return (
    <View style={[styles.section, isCompact && styles.compactSection]}>
      <Text style={styles.title}>{title}</Text>
      {matches ? (
        <HorizontalArrowScrollView>
          <View accessibilityRole="radiogroup" aria-label={title} style={styles.cards}>
            {matches.map(purchase => {
              const isSelected = purchase.id === selectedId;
              return (
                <Card
                  isCompact={isCompact}
                  isSelected={isSelected}
                  key={purchase.id}
                  onPress={() => onSelect(isSelected ? undefined : purchase)}
                  purchase={purchase}
                />
              );
            })}
          </View>
        </HorizontalArrowScrollView>
      ) : (
        <View style={styles.cards}>
          <PurchasePlaceholder isVertical />
          <PurchasePlaceholder isVertical />
          <PurchasePlaceholder isVertical />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, paddingVertical: 12 },
  compactSection: { gap: 6, paddingVertical: 6 },
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 14, paddingHorizontal: 20 },
  cards: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  card: {
    alignItems: 'center',
    borderColor: '#EAECF0',
    borderRadius: 10,
    borderWidth: 1.5,
    gap: 6,
    padding: 10,
    width: 120,
  },
  compactCard: { gap: 4, padding: 6, width: 104 },
  selected: { backgroundColor: '#CFF5E7', borderColor: THEME_GREEN },
  picture: { borderRadius: 8 },
  circle: { bottom: -8 },
  name: {
    color: TEXT_DARK,
    fontFamily: 'Lato',
    fontSize: 12,
    lineHeight: 15,
    marginTop: 4,
    textAlign: 'center',
  },
  level: { fontFamily: 'Lato-Bold', fontSize: 11 },
});
