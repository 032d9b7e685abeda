import { type ReactElement, useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { CloseButton } from '../../components/buttons/CloseButton';
import { SimpleSearchInput } from '../../components/fields/SimpleSearchInput';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { TryAgain } from '../../components/waiting/TryAgain';
import { useSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { whyUnread } from '../../core/toast/failures';
import { usePantryMatches } from '../../pantry/catalog/usePurchases';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { useHeldIngredient } from '../../products/catalog/useIngredients';
import { isInStock } from '../../products/purchaseRecord';
import type { MatchedPurchase } from '../recipeLine';
import { sortMatches } from '../sortMatches';
import { MatchesHeading, type MatchesRow, PantryMatch, PantryMatchRows } from './PantryMatchRows';
import { PantrySearchResults } from './PantrySearchResults';

const FADE_MS = 200;
const EXACT = 'EXACT MATCHES IN PANTRY';
const SUBSTITUTES = 'SUBSTITUTIONS IN PANTRY';
const PLACEHOLDERS: MatchesRow[] = [EXACT, 1, 2, SUBSTITUTES, 3, 4, 5];

type Ingredient = {
  coreIngredientId?: string;
  ingredientName: string;
  /** The purchase that is used for the ingredient now. */
  purchase?: MatchedPurchase;
};

type MatchesProps = Ingredient & {
  opacity: Animated.Value;
  header?: ReactElement;
  onSwap: (purchase: MatchedPurchase) => void;
};

function Matches({ coreIngredientId, ingredientName, purchase, opacity, ...list }: MatchesProps) {
  const { data, error, refetch } = usePantryMatches(coreIngredientId);
  if (error && !data) {
    return (
      <PantryMatchRows
        {...list}
        empty={<TryAgain onPress={() => refetch()} reason={whyUnread(error)} />}
        rows={[]}
      />
    );
  }
  const others = data?.pantryMatches.edges
    .map(({ node }) => node)
    .filter(node => isInStock(node) && node.product?.id !== purchase?.product?.id);
  const exact = others?.filter(node => !node.isMatchSubstitute) ?? [];
  const substitutes = sortMatches(others?.filter(node => node.isMatchSubstitute) ?? []);
  const rows = others && [
    ...(exact.length ? [EXACT, ...exact] : []),
    ...(substitutes.length ? [SUBSTITUTES, ...substitutes] : []),
  ];
  return (
    <PantryMatchRows
      {...list}
      empty={
        <Animated.View style={{ opacity }}>
          <Explanation style={styles.explanation}>
            {`Our system didn’t find any other products in your pantry that are a good match for the ingredient "${ingredientName}".\n\nTry searching if there is another product in your pantry that you want to use when recipes call for "${ingredientName}"`}
          </Explanation>
        </Animated.View>
      }
      footer={<View style={styles.end} />}
      opacity={opacity}
      rows={rows ?? PLACEHOLDERS}
    />
  );
}

type Props = Ingredient & {
  onSwap: (purchase: MatchedPurchase) => unknown;
};

/** Lets the user choose any purchase in the pantry for an ingredient. */
export function PantryMatchesModal({ onSwap, ...opened }: Props) {
  const { closeSheet } = useSheet();
  const { ingredientName, coreIngredientId } = opened;
  // It may have been used up since, even by the user, who can open it here.
  const held = useHeldIngredient(coreIngredientId);
  const purchase = held === undefined ? opened.purchase : held?.node.purchase;
  const [searchTerm, setSearchTerm] = useState('');
  const [submittedSearchTerm, submit] = useState('');
  const [opacity] = useState(() => new Animated.Value(1));

  const fade = (toValue: number) =>
    Animated.timing(opacity, { toValue, duration: FADE_MS, useNativeDriver: true }).start();

  const reset = () => {
    setSearchTerm('');
    submit('');
  };

  const list = {
    header: purchase && (
      <>
        <MatchesHeading text="CURRENT SELECTION" />
        <PantryMatch purchase={purchase} />
      </>
    ),
    onSwap: (chosen: MatchedPurchase) => {
      onSwap(chosen);
      closeSheet();
    },
  };

  return (
    <BottomPanel onPressOutside={closeSheet} style={styles.panel}>
      <View style={styles.top}>
        <Text accessibilityRole="header" style={styles.title}>
          Change Pantry Match
        </Text>
        <Text numberOfLines={1} style={styles.ingredient}>
          {ingredientName}
        </Text>
        <CloseButton onPress={closeSheet} style={styles.close} />
      </View>
      <View style={styles.search}>
        <SimpleSearchInput
          onBlur={() => fade(1)}
          onChangeText={setSearchTerm}
          // Browsers never call `onBlur` here, so the matches would stay hidden.
          onFocus={() => keyboard.blurMeansDone && fade(0)}
          onResetSearch={reset}
          onSubmit={() => submit(searchTerm.trim())}
          placeholder="Search for any product in the Pantry"
          value={searchTerm}
        />
      </View>
      {submittedSearchTerm ? (
        <PantrySearchResults
          {...list}
          key={submittedSearchTerm}
          onReset={reset}
          purchase={purchase}
          term={submittedSearchTerm}
        />
      ) : (
        <Matches {...opened} {...list} opacity={opacity} purchase={purchase} />
      )}
    </BottomPanel>
  );
}
PantryMatchesModal.displayName = 'PantryMatchesModal';

const styles = StyleSheet.create({
  panel: { height: '90%' },
  top: { alignItems: 'center', minHeight: 64, paddingHorizontal: 56, paddingVertical: 14 },
  title: { ...TEXTS.section, textAlign: 'center' },
  ingredient: { ...TEXTS.aside, marginTop: 3 },
  close: { position: 'absolute', right: 20, top: 18 },
  search: { paddingBottom: 8, paddingHorizontal: 20 },
  explanation: { alignSelf: 'center', padding: 20 },
  end: { height: 100 },
});
