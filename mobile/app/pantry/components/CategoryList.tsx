import { memo, type ReactNode, useDeferredValue } from 'react';
import {
  ScrollView,
  StyleSheet,
  Text,
  TouchableOpacity,
  useWindowDimensions,
  View,
} from 'react-native';
import { HorizontalArrowScrollView } from '../../components/lists/HorizontalArrowScrollView';
import { openSheet } from '../../core/sheets';
import { LINE_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import type { PantryCategoryEdge, PantryPurchaseEdge } from '../catalog/purchasesCatalog';
import { EditPurchaseItemModal } from './EditPurchaseItemModal';
import { PurchaseItem } from './PurchaseItem';

type Props = {
  category: PantryCategoryEdge;
  /** A guided tour points at the first purchase. */
  hasTourTarget: boolean;
  purchases: PantryPurchaseEdge[];
  hasMore: boolean;
  onOpenCategory: () => void;
};

const TILE_WIDTH = 96;
const TILES_IN_WIDE_VIEW = 8;

const openDetails = ({ node }: PantryPurchaseEdge) =>
  openSheet(<EditPurchaseItemModal purchase={node} />);

const PlainStrip = ({ children }: { children: ReactNode }) => (
  <ScrollView
    contentContainerStyle={styles.strip}
    horizontal
    showsHorizontalScrollIndicator={false}
  >
    {children}
  </ScrollView>
);

/** A row with arrow buttons, since it can't be swiped with a mouse. */
const StripWithArrows = ({ children }: { children: ReactNode }) => (
  <HorizontalArrowScrollView>
    <View style={[styles.strip, styles.row]}>{children}</View>
  </HorizontalArrowScrollView>
);

/** The first purchases of a category, side by side. */
export const CategoryList = memo(function CategoryList({
  category,
  hasTourTarget,
  purchases,
  hasMore,
  onOpenCategory,
}: Props) {
  // Purchases outside the visible part are rendered later, so that scrolling stays smooth.
  const { width } = useWindowDimensions();
  const drawn = useDeferredValue(purchases, purchases.slice(0, Math.ceil(width / TILE_WIDTH)));
  const isWide = width > MAX_MOBILE_WIDTH;
  const Strip = isWide && purchases.length > TILES_IN_WIDE_VIEW ? StripWithArrows : PlainStrip;
  return (
    <Strip>
      {drawn.map((purchase, index) => (
        <PurchaseItem
          isTourTarget={hasTourTarget && index === 0}
          item={purchase}
          key={purchase.node.id}
          onOpenDetails={openDetails}
        />
      ))}
      {hasMore ? (
        <TouchableOpacity
          accessibilityLabel={`See all of ${category.node.name}`}
          accessibilityRole="button"
          onPress={onOpenCategory}
          style={styles.seeAll}
        >
          <Text style={styles.seeAllText}>SEE ALL</Text>
        </TouchableOpacity>
      ) : (
        <View style={styles.end} />
      )}
    </Strip>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  strip: { paddingBottom: 10, paddingLeft: 20 },
  seeAll: {
    alignItems: 'center',
    borderColor: LINE_GRAY,
    borderRadius: 14,
    borderWidth: 1,
    minHeight: 80,
    justifyContent: 'center',
    marginRight: 20,
    minWidth: 80,
  },
  seeAllText: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 12 },
  end: { width: 10 },
});
