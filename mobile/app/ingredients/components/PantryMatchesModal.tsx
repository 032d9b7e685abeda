import { FlashList } from '@shopify/flash-list';
import { type ReactElement, useState } from 'react';
import { Animated, Image, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { Badge } from '../../components/common/Badge';
import { BottomPanel } from '../../components/common/BottomPanel';
import { CloseButton } from '../../components/common/CloseButton';
import { FadingPlaceholder } from '../../components/common/FadingPlaceholder';
import { openAbove } from '../../components/common/openAbove';
import { SimpleSearchInput } from '../../components/common/SimpleSearchInput';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { TryAgain } from '../../components/common/TryAgain';
import { TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { useFilteredPurchases, usePantryMatches } from '../../pantry/catalog/withPurchases';
import EditPurchaseItemModal from '../../pantry/components/EditPurchaseItemModal';
import { PurchaseRowWithQuantity } from '../../pantry/components/PurchaseRowWithQuantity';
import { isInStock } from '../../pantry/purchaseRecord';
import { keyboard } from '../../platform/keyboard';
import { RefreshControl } from '../../platform/RefreshControl';
import type { MatchedPurchase } from '../recipeLine';
import { sortMatches } from '../sortMatches';

const FADE_MS = 200;
const MOST_RESULTS = 50;

type Props = {
  coreIngredientId?: string;
  ingredientName: string;
  /** What covers the ingredient now. */
  purchase?: MatchedPurchase;
  onSwap: (purchase: MatchedPurchase) => unknown;
  onClose: () => void;
};

/** A line of the list: a heading, a purchase, or the place of one that is still being looked for. */
type Row = string | MatchedPurchase | number;

const placeholders = (count: number): Row[] => [...Array(count).keys()];

const keyOf = (row: Row) => (typeof row === 'object' ? (row.id ?? '') : `${row}`);
const kindOf = (row: Row) => typeof row;

const openDetails = (purchase: MatchedPurchase) =>
  openAbove('EditPurchaseItemModal', close => (
    <EditPurchaseItemModal close={close} disableCategories disableNav purchase={purchase} />
  ));

type PurchaseProps = { purchase: MatchedPurchase; onSwap?: () => void };

const Purchase = ({ purchase, onSwap }: PurchaseProps) => (
  <PurchaseRowWithQuantity
    expirationText
    hideQuantityButtons={!onSwap}
    largeImageFile={purchase.product?.largeImageFile}
    noBorder
    onOpen={() => openDetails(purchase)}
    productName={purchase.product?.productName}
    purchase={{ node: purchase }}
    renderButtons={() => (
      <TouchableOpacity
        accessibilityLabel={`Use ${purchase.product?.productName}`}
        accessibilityRole="button"
        hitSlop={8}
        onPress={onSwap}
        style={styles.swap}
      >
        <Image source={require('../../../assets/icons/recipe/swap.png')} style={styles.swapIcon} />
      </TouchableOpacity>
    )}
  />
);

const PurchasePlaceholder = () => {
  const [width] = useState(() => 100 + Math.random() * 90);
  return (
    <View style={styles.placeholder}>
      <FadingPlaceholder style={styles.placeholderPicture} />
      <View style={styles.placeholderWords}>
        <FadingPlaceholder style={[styles.bar, { width }]} />
        <FadingPlaceholder style={[styles.bar, styles.shortBar]} />
      </View>
    </View>
  );
};

type RowsProps = {
  rows: readonly Row[];
  onSwap: (purchase: MatchedPurchase) => void;
  opacity?: Animated.Value;
  header?: ReactElement;
  empty?: ReactElement;
  footer?: ReactElement;
  refetch?: () => Promise<unknown>;
};

const Rows = ({ rows, onSwap, opacity, header, empty, footer, refetch }: RowsProps) => {
  const renderRow = ({ item }: { item: Row }) => {
    if (typeof item === 'number') return <PurchasePlaceholder />;
    if (typeof item === 'string') return <Text style={styles.heading}>{item}</Text>;
    return <Purchase onSwap={() => onSwap(item)} purchase={item} />;
  };
  return (
    <View style={styles.list}>
      <FlashList
        data={rows}
        extraData={onSwap}
        getItemType={kindOf}
        keyExtractor={keyOf}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={empty}
        ListFooterComponent={footer}
        ListHeaderComponent={header}
        refreshControl={refetch && <RefreshControl onRefresh={refetch} />}
        renderItem={row => <Animated.View style={{ opacity }}>{renderRow(row)}</Animated.View>}
        showsVerticalScrollIndicator={false}
      />
    </View>
  );
};

type BodyProps = Omit<Props, 'onClose'> & { header?: ReactElement };

const LOOKING_FOR_MATCHES: Row[] = [
  'EXACT MATCHES IN PANTRY',
  ...placeholders(2),
  'SUBSTITUTIONS IN PANTRY',
  ...placeholders(5).slice(2),
];

function Matches({
  coreIngredientId,
  ingredientName,
  purchase,
  opacity,
  ...list
}: BodyProps & { opacity: Animated.Value }) {
  const { data, error, refetch } = usePantryMatches(coreIngredientId);
  const others = data?.pantryMatches.edges
    .map(({ node }) => node)
    .filter(node => isInStock(node) && node.product?.id !== purchase?.product?.id);
  const exact = others?.filter(node => !node.isMatchSubstitute) ?? [];
  const substitutes = sortMatches(others?.filter(node => node.isMatchSubstitute) ?? []);
  const rows = others && [
    ...(exact.length ? ['EXACT MATCHES IN PANTRY', ...exact] : []),
    ...(substitutes.length ? ['SUBSTITUTIONS IN PANTRY', ...substitutes] : []),
  ];
  if (error && !data) {
    return <Rows {...list} empty={<TryAgain onPress={() => refetch()} />} rows={[]} />;
  }
  return (
    <Rows
      {...list}
      empty={
        <Animated.Text style={[styles.explanation, { opacity }]}>
          {`Our system didn’t find any other products in your pantry that are a good match for the ingredient "${ingredientName}".\n\nTry searching if there is another product in your pantry that you want to use when recipes call for "${ingredientName}"`}
        </Animated.Text>
      }
      footer={<View style={styles.end} />}
      opacity={opacity}
      rows={rows ?? LOOKING_FOR_MATCHES}
    />
  );
}

type SearchProps = BodyProps & { term: string; onReset: () => void };

function SearchResults({ term, onReset, purchase, header, onSwap }: SearchProps) {
  const { householdPurchases, error, refetch } = useFilteredPurchases({
    first: MOST_RESULTS,
    submittedSearchTerm: term,
  });
  const found = householdPurchases?.edges
    .slice(0, MOST_RESULTS)
    .map(({ node }) => node)
    .filter(({ product }) => product?.id !== purchase?.product?.id);
  if (error && !found) {
    return (
      <Rows empty={<TryAgain onPress={refetch} />} header={header} onSwap={onSwap} rows={[]} />
    );
  }
  const count = found?.length;
  const heading =
    count === undefined ? 'SEARCH RESULTS' : `${count} RESULT${count === 1 ? '' : 'S'}`;
  return (
    <Rows
      empty={
        <View style={styles.nothing}>
          <View>
            <Image source={require('../../../assets/icons/products/pantry-thin.png')} />
            <Badge number="0" secondary style={styles.badge} />
          </View>
          <Text style={styles.explanation}>
            {`There aren’t any items matching "${term}" in your Pantry.`}
          </Text>
          <ThemeButtonOutline onPress={onReset} text="Reset Search" />
        </View>
      }
      footer={
        count ? (
          <Text style={styles.explanation}>{`These are all the items matching "${term}"`}</Text>
        ) : undefined
      }
      header={
        <>
          {header}
          <Text style={styles.heading}>{heading}</Text>
        </>
      }
      onSwap={onSwap}
      refetch={refetch}
      rows={found ?? placeholders(4)}
    />
  );
}

/** Lets the household take another purchase for an ingredient, whatever the pantry holds. */
export function PantryMatchesModal({ onClose, onSwap, ...ingredient }: Props) {
  const { purchase, ingredientName } = ingredient;
  const [searchTerm, setSearchTerm] = useState('');
  const [submittedSearchTerm, submit] = useState('');
  const [opacity] = useState(() => new Animated.Value(1));

  const fade = (toValue: number) =>
    Animated.timing(opacity, { toValue, duration: FADE_MS, useNativeDriver: true }).start();

  const reset = () => {
    setSearchTerm('');
    submit('');
  };

  const body = {
    ...ingredient,
    header: purchase && (
      <>
        <Text style={styles.heading}>CURRENT SELECTION</Text>
        <Purchase purchase={purchase} />
      </>
    ),
    onSwap: (chosen: MatchedPurchase) => {
      onSwap(chosen);
      onClose();
    },
  };

  return (
    <BottomPanel onPressOutside={onClose} style={styles.panel}>
      <View style={styles.top}>
        <Text accessibilityRole="header" style={styles.title}>
          Change Pantry Match
        </Text>
        <Text numberOfLines={1} style={styles.ingredient}>
          {ingredientName}
        </Text>
        <CloseButton onPress={onClose} style={styles.close} />
      </View>
      <View style={styles.search}>
        <SimpleSearchInput
          onBlur={() => fade(1)}
          onChangeText={setSearchTerm}
          // Where nobody hears of the blur, the matches would never come back.
          onFocus={() => keyboard.blurMeansDone && fade(0)}
          onResetSearch={reset}
          onSubmit={() => submit(searchTerm.trim())}
          placeholder="Search for any product in the Pantry"
          value={searchTerm}
        />
      </View>
      {submittedSearchTerm ? (
        <SearchResults
          {...body}
          key={submittedSearchTerm}
          onReset={reset}
          term={submittedSearchTerm}
        />
      ) : (
        <Matches {...body} opacity={opacity} />
      )}
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  panel: { height: '90%' },
  top: { alignItems: 'center', minHeight: 64, paddingHorizontal: 56, paddingVertical: 14 },
  title: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  ingredient: { color: TEXT_SOFT, fontFamily: 'Lato-Italic', fontSize: 14, marginTop: 3 },
  close: { position: 'absolute', right: 20, top: 18 },
  search: { paddingBottom: 8, paddingHorizontal: 20 },
  list: { flex: 1 },
  heading: {
    color: TEXT_SOFT,
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    letterSpacing: 0.5,
    paddingHorizontal: 20,
    paddingTop: 14,
  },
  explanation: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 20,
    padding: 20,
    textAlign: 'center',
  },
  nothing: { alignItems: 'center', paddingTop: 24 },
  badge: { right: -8, top: -4 },
  end: { height: 100 },
  swap: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 20,
    borderWidth: 1.5,
    height: 40,
    justifyContent: 'center',
    width: 40,
  },
  swapIcon: { height: 22, tintColor: THEME_GREEN, width: 22 },
  placeholder: { flexDirection: 'row', gap: 15, paddingHorizontal: 20, paddingVertical: 12 },
  placeholderPicture: { borderRadius: 10, height: 60, width: 60 },
  placeholderWords: { gap: 8, justifyContent: 'center' },
  bar: { borderRadius: 4, height: 16 },
  shortBar: { width: 50 },
});
