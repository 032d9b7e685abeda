import { StyleSheet, View } from 'react-native';
import { describeMatch } from '../../accounts/substitutionLevels';
import { getPurchaseCircle } from '../../components/pictures/purchaseCircle';
import { TransparentImagePercent } from '../../components/pictures/TransparentImagePercent';
import { getProductImage } from '../../core/utils/images';
import { isInStock } from '../../products/purchaseRecord';
import type { MatchedPurchase } from '../recipeLine';
import { type Candidate, CandidateCards } from './CandidateCards';

type Match = MatchedPurchase & { id: string };

type Props = {
  title: string;
  /** Undefined while they are loading. */
  matches?: readonly Match[];
  selectedId?: string;
  onSelect: (purchase?: Match) => void;
  isCompact?: boolean;
};

function toCandidate(purchase: Match): Candidate {
  const { id, product, availableQuantity, matchedSubstitutionLevel: level } = purchase;
  const match = level ? describeMatch(level) : undefined;
  return {
    id,
    name: product?.productName ?? '',
    renderPicture: side => (
      <View>
        <TransparentImagePercent
          source={{ uri: getProductImage(product) }}
          style={[styles.picture, { height: side, width: side }]}
          visibleFraction={availableQuantity ?? undefined}
        />
        {isInStock(purchase) &&
          getPurchaseCircle({ node: purchase }, side - 16, undefined, styles.circle)}
      </View>
    ),
    note: match?.label,
    noteColor: match?.color,
  };
}

/** Lets the user choose another purchase for the ingredient. */
export const MatchCandidates = ({ matches, onSelect, ...cards }: Props) =>
  matches?.length !== 0 && (
    <CandidateCards
      {...cards}
      candidates={matches?.map(toCandidate)}
      onSelect={id => onSelect(matches?.find(match => match.id === id))}
    />
  );

const styles = StyleSheet.create({ picture: { borderRadius: 8 }, circle: { bottom: -8 } });
