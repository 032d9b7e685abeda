import { startTransition, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pages } from '../../components/lists/Pages';
import { track } from '../../core/analytics/track';
import { THEME_GREEN } from '../../core/theme/colors';
import { useSpendByProductCategory } from '../catalog/useSpending';
import { InvoiceSummaryContainer } from './InvoiceSummaryContainer';
import { SpendByProductCategoryContainer } from './SpendByProductCategoryContainer';
import { SpendByStoreContainer } from './SpendByStoreContainer';
import { FIRST_PERIOD } from './SpendCard';

const HEIGHT = 500;

const CARDS = [
  { title: 'SpendByProductCategoryContainer', Card: SpendByProductCategoryContainer },
  { title: 'InvoiceSummaryContainer', Card: InvoiceSummaryContainer },
  { title: 'SpendByStoreContainer', Card: SpendByStoreContainer },
];

const DOTS = { bottom: 0, color: '#D5DBE7', currentColor: THEME_GREEN };

/** Shows that there will be more charts once the household has spent anything. */
const DotsAhead = () => (
  <View aria-hidden style={styles.dots}>
    {CARDS.map(({ title }, index) => (
      <View
        key={title}
        style={[styles.dot, { backgroundColor: index === 0 ? DOTS.currentColor : DOTS.color }]}
      />
    ))}
  </View>
);

/** Shows the household's spending in three charts. They can be swiped if there is any spending. */
export function SpendSummaryContainer() {
  // The first card sends the same query, so it is only requested once.
  const { data } = useSpendByProductCategory(FIRST_PERIOD);
  const [width, setWidth] = useState(0);
  const hasSpent = data?.spendByProductCategory?.valid;
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => startTransition(() => setWidth(layout.width))}
      style={[styles.pages, styles.apart]}
    >
      {hasSpent && width > 0 ? (
        <Pages
          dots={DOTS}
          items={CARDS}
          loop
          onChange={index => track('SWIPE_SPEND_ANALYSIS_CHARTS', { title: CARDS[index].title })}
          renderPage={({ item: { Card } }) => <Card width={width} />}
          style={styles.pages}
          width={width}
        />
      ) : (
        <>
          <SpendByProductCategoryContainer />
          {data?.spendByProductCategory && <DotsAhead />}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  pages: { height: HEIGHT },
  apart: { marginTop: 20 },
  dots: {
    bottom: DOTS.bottom,
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'center',
    left: 0,
    position: 'absolute',
    right: 0,
  },
  dot: { borderRadius: 4, height: 8, width: 8 },
});
