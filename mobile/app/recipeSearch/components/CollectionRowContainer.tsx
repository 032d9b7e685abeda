import { useRef, useState } from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { useSecondTry } from '../../components/hooks/useSecondTry';
import { Loading } from '../../components/waiting/Loading';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import { TEXT_DARK } from '../../core/theme/colors';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import type { CollectionItemEdge } from '../catalog/collectionItemsCatalog';
import { useCollectionItems } from '../catalog/useCollectionItems';
import { CollectionItemGrid, type CollectionItemGridProps } from './CollectionItemGrid';
import { RowHeading } from './RowHeading';
import { RowPlaceholder } from './RowPlaceholder';

const ITEMS_ON_PAGE = 4;
/** The part of the window that a page fills, so that the edge of the next page is visible. */
const PAGE_PART = 0.95;

type Placed = { rowTitle: string; rowPosition: number };
type Pressed<Name extends 'navToRecipeDetail' | 'navToProductDetail'> = (
  pressed: Parameters<CollectionItemGridProps[Name]>[0] & Placed,
) => void;

type Props = Omit<
  CollectionItemGridProps,
  'item' | 'index' | 'navToRecipeDetail' | 'navToProductDetail'
> & {
  title: string;
  /** The row's index on its screen. */
  index: number;
  collectionId?: string;
  cookNow?: boolean;
  noSeeAll?: boolean;
  /** Called instead of opening the collection's screen. */
  onSeeAll?: () => void;
  navToRecipeDetail?: Pressed<'navToRecipeDetail'>;
  navToProductDetail?: Pressed<'navToProductDetail'>;
  /** Called when the user has swiped to another page. */
  onSwipe?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  headingStyle?: StyleProp<ViewStyle>;
};

type Items = {
  collectionItems?: { edges: readonly CollectionItemEdge[]; pageInfo: { hasNextPage: boolean } };
  readMore?: () => unknown;
};

/** Returns full pages only. The remaining items wait until more have loaded. */
const cutIntoPages = (edges: readonly CollectionItemEdge[]) =>
  Array.from({ length: Math.floor(edges.length / ITEMS_ON_PAGE) }, (_, page) =>
    edges.slice(page * ITEMS_ON_PAGE, (page + 1) * ITEMS_ON_PAGE),
  );

/** The three dots stand for the start, the middle and the end of the row. */
const PLACES = [0, 1, 2] as const;
type Place = (typeof PLACES)[number];

const Dots = ({ place }: { place: Place }) => (
  <View style={styles.dots}>
    {PLACES.map(dot => (
      <View key={dot} style={[styles.dot, dot !== place && styles.inactiveDot]} />
    ))}
  </View>
);

type CarouselProps = Pick<Items, 'readMore'> & {
  pages: readonly CollectionItemEdge[][];
  hasNextPage: boolean;
  tiles: Omit<CollectionItemGridProps, 'item' | 'index'>;
  onSwipe?: () => void;
};

function Carousel({ pages, hasNextPage, readMore, tiles, onSwipe }: CarouselProps) {
  const { currentScreenWidth } = useScreenWidth();
  const width = Math.min(currentScreenWidth, MAX_MOBILE_WIDTH) * PAGE_PART;
  const page = useRef(0);
  const [place, setPlace] = useState<Place>(0);

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const current = Math.round(contentOffset.x / width);
    if (current === page.current) return;
    page.current = current;
    const left = contentSize.width - contentOffset.x - layoutMeasurement.width;
    if (current === 0) setPlace(0);
    else setPlace(left < width / 2 ? 2 : 1);
    onSwipe?.();
  };
  return (
    <>
      <FlatList
        data={pages}
        decelerationRate="fast"
        horizontal
        initialNumToRender={3}
        keyExtractor={([first]) => first.node.id}
        ListFooterComponent={hasNextPage && readMore ? <Loading /> : undefined}
        onEndReached={readMore}
        onEndReachedThreshold={0.2}
        onScroll={follow}
        // Phones use `snapToInterval`, and browsers use `pagingEnabled`.
        pagingEnabled
        renderItem={({ item, index }) => (
          <View style={{ width }}>
            <CollectionItemGrid {...tiles} index={index} item={item} />
          </View>
        )}
        scrollEventThrottle={50}
        showsHorizontalScrollIndicator={false}
        snapToInterval={width}
      />
      {pages.length > 1 && <Dots place={place} />}
    </>
  );
}

const Placeholders = () => {
  const { currentScreenWidth } = useScreenWidth();
  const width = Math.min(currentScreenWidth, MAX_MOBILE_WIDTH) * 0.45 - 10;
  return ['first', 'second'].map(row => (
    <RowPlaceholder height={170} key={row} lines={['92%', '50%']} tiles={2} width={width} />
  ));
};

/** A row of recipes or products with four on each page. Without any, it renders nothing. */
export function CollectionRowContainerPure({
  title,
  index,
  collectionId,
  cookNow,
  noSeeAll,
  onSeeAll,
  navToRecipeDetail,
  navToProductDetail,
  onSwipe,
  containerStyle,
  headingStyle,
  collectionItems,
  readMore,
  ...tile
}: Props & Items) {
  const edges = collectionItems?.edges;
  if (edges?.length === 0) return null;

  const openCollection = (id: string) => {
    track('SEE_ALL_RECIPES', {
      screen: currentScreenName() ?? 'Unknown',
      row_title: title,
      row_position: index + 1,
    });
    NavigationService.navigate('CollectionContainer', {
      collectionId: id,
      collectionTitle: title,
      cookNow,
    });
  };
  // A collection's own screen shows only recipes, so products have none.
  const hasScreen = !!collectionId && !edges?.[0].node.product;
  const place = { rowTitle: title, rowPosition: index + 1 };
  const tiles = {
    ...tile,
    navToRecipeDetail: pressed => navToRecipeDetail?.({ ...pressed, ...place }),
    navToProductDetail: pressed => navToProductDetail?.({ ...pressed, ...place }),
  } satisfies CarouselProps['tiles'];

  const renderItems = () => {
    if (!edges) return <Placeholders />;
    if (edges.length < ITEMS_ON_PAGE)
      return <CollectionItemGrid {...tiles} index={0} item={edges} />;
    return (
      <Carousel
        hasNextPage={collectionItems.pageInfo.hasNextPage}
        onSwipe={onSwipe}
        pages={cutIntoPages(edges)}
        readMore={readMore}
        tiles={tiles}
      />
    );
  };
  return (
    <View style={[styles.row, containerStyle]}>
      <RowHeading
        noSeeAll={noSeeAll || !edges}
        onSeeAll={onSeeAll ?? (hasScreen ? () => openCollection(collectionId) : undefined)}
        style={[styles.heading, headingStyle]}
        title={title}
      />
      {renderItems()}
    </View>
  );
}

/** A row that loads one of the service's collections. */
export function CollectionRowContainer({
  currentTimeOfDayContext,
  ...row
}: Props & { currentTimeOfDayContext?: string }) {
  const { collectionId, cookNow } = row;
  const items = useCollectionItems({ collectionId, cookNow, currentTimeOfDayContext });
  useSecondTry(items);
  return (
    <CollectionRowContainerPure {...row} collectionItems={items.data} readMore={items.readMore} />
  );
}

const styles = StyleSheet.create({
  row: { gap: 12, paddingVertical: 12 },
  // Aligned with the tiles.
  heading: { paddingHorizontal: 8 },
  dots: { flexDirection: 'row', gap: 8, justifyContent: 'center' },
  dot: { backgroundColor: TEXT_DARK, borderRadius: 5, height: 10, width: 10 },
  inactiveDot: { opacity: 0.4 },
});
