import { SectionList, StyleSheet, Text, View } from 'react-native';
import { withSlItemUnitForCartItems } from '../../carts/cartItems';
import type { ShoppingCartItemEdge } from '../../carts/catalog/cartsCatalog';
import type { StoreSearchResult } from '../../carts/useStoreSearch';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import { pluralize, roundToHundredths } from '../../core/utils/units';
import type { Candidate } from '../useSwap';
import { SwapCandidateRow } from './SwapCandidateRow';

type HeadingProps = { found: number; term: string; needed: string };

const Results = ({ found, term, needed }: HeadingProps) => (
  <View style={styles.heading}>
    <Text accessibilityRole="header" style={styles.title}>
      {`${pluralize(found, 'result')} for "${term}"`}
    </Text>
    {!!needed && <Text style={styles.needed}>{needed}</Text>}
  </View>
);

type OpenedProduct = Candidate | NonNullable<ShoppingCartItemEdge['node']['product']>;

const openProduct = (product: OpenedProduct, onSwapProduct?: () => Promise<boolean>) =>
  NavigationService.pushStack('ProductContainer', { node: { product }, onSwapProduct });

/** The product that is in the cart now. */
const CurrentSelection = ({ line }: { line: ShoppingCartItemEdge }) => {
  const [{ productWeight, pricePerUnit }] = withSlItemUnitForCartItems([line]);
  const { product, price, quantity } = line.node;
  return (
    <SwapCandidateRow
      name={product?.productName}
      onOpen={() => product && openProduct(product)}
      picture={product?.largeImageFile}
      price={roundToHundredths((price ?? 0) / (quantity || 1))}
      pricePerUnit={pricePerUnit}
      size={productWeight}
    />
  );
};

type Props = {
  /** The cart item whose product is replaced, if there is one. */
  current?: ShoppingCartItemEdge;
  /** Undefined until they have loaded. */
  candidates?: StoreSearchResult[];
  term: string;
  /** A text such as "You need 2 pounds of apples". */
  needed: string;
  onSwap: (candidate: Candidate) => Promise<boolean>;
};

/** Lists the products that the user can put into the cart, below the one that is there now. */
export function SwapCandidates({ current, candidates, term, needed, onSwap }: Props) {
  const renderCandidate = ({ node, productWeight, pricePerUnit }: StoreSearchResult) => (
    <SwapCandidateRow
      key={node.id}
      name={node.productName}
      onOpen={() => openProduct(node, () => onSwap(node))}
      onSwap={() => onSwap(node)}
      picture={node.largeImageFile}
      price={(node.price || node.targetPrice || 0).toFixed(2)}
      pricePerUnit={pricePerUnit}
      size={productWeight}
    />
  );
  const sections = [
    current && {
      heading: (
        <Text accessibilityRole="header" style={[styles.heading, styles.title]}>
          Current selection
        </Text>
      ),
      data: [<CurrentSelection key={current.node.id} line={current} />],
    },
    candidates && {
      heading: <Results found={candidates.length} needed={needed} term={term} />,
      data: candidates.map(renderCandidate),
    },
  ];
  return (
    <SectionList
      contentContainerStyle={styles.list}
      keyboardShouldPersistTaps="handled"
      ListFooterComponent={candidates ? undefined : <Loading />}
      renderItem={({ item: row }) => row}
      renderSectionHeader={({ section }) => section.heading}
      sections={sections.filter(section => !!section)}
      showsVerticalScrollIndicator={false}
      stickySectionHeadersEnabled
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: 60 },
  heading: {
    backgroundColor: 'white',
    gap: 4,
    paddingBottom: 6,
    paddingHorizontal: 20,
    paddingTop: 18,
  },
  title: TEXTS.name,
  needed: TEXTS.note,
});
