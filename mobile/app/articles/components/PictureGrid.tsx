import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import type { keepPlace } from '../../components/lists/keepPlace';

const WIDE_CARD = 283;
const GAP = 16;

type Props = Partial<ReturnType<typeof keepPlace>> & { children: (side: number) => ReactNode };

/** Lays out square cards in as many columns as fit, at least two. */
export function PictureGrid({ children, ...place }: Props) {
  const { currentScreenWidth, isWideScreen } = useScreenWidth();
  const side = isWideScreen ? WIDE_CARD : currentScreenWidth / 2 - 25;
  const columns = Math.floor((currentScreenWidth + GAP) / (side + GAP));
  // With the width of its columns, the grid is centred, and a last row that isn't full is not.
  const width = columns * (side + GAP) - GAP;
  return (
    <ScrollView {...place} contentContainerStyle={[styles.cards, { width }]}>
      {children(side)}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  cards: {
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GAP,
    paddingBottom: 100,
    paddingTop: 16,
  },
});
