import { NO_BRAND } from 'backend/schema/words';
import { type ReactNode, useEffect, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { ProductParallaxScrollView } from '../../components/headers/ProductParallaxScrollView';
import { INITIAL_HEIGHT } from '../../components/hooks/useScreenWidth';
import { useWhen } from '../../components/hooks/useWhen';
import { AfterFirstFrame } from '../../components/waiting/AfterFirstFrame';
import { FoundSomethingWrong } from '../../components/waiting/FoundSomethingWrong';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { track } from '../../core/analytics/track';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { appStore } from '../../core/store/appStore';
import { getProductImage, getProductImages } from '../../core/utils/images';
import { ProductActionsCard } from '../../ingredients/components/ProductActionsCard';
import { MutatePurchaseContainer } from '../../pantry/components/MutatePurchaseContainer';
import { ProductMeta } from '../../products/components/ProductMeta';
import { UploadProductImageButton } from '../../products/components/UploadProductImageButton';
import { UserReviews } from '../../reviews/components/UserReviews';
import { ProductContainerCollapsibles } from '../components/ProductContainerCollapsibles';
import { ProductHeader } from '../components/ProductHeader';
import { ProductNutrition } from '../components/ProductNutrition';
import { ProductStorePrices } from '../components/ProductStorePrices';
import { RecipesWithIngredient } from '../components/RecipesWithIngredient';
import { RelatedProducts } from '../components/RelatedProducts';
import { SwapProductButton } from '../components/SwapProductButton';
import { shareProduct } from '../shareProduct';
import { useFavorite } from '../useFavorite';
import { type ProductChanges, useProductChanges } from '../useProductChanges';
import { useProductSheets } from '../useProductSheets';
import { type ShownProduct, useShownProduct } from '../useShownProduct';

/** When the user has scrolled this far, the content further down is loaded. */
const READING_OFFSET = 110;
/** In a taller window, that content is visible at once, so it is loaded without scrolling. */
const SHORT_WINDOW_HEIGHT = 900;

type Screen = ScreenProps<'ProductContainer'>;

function useReadingProgress() {
  const [isReading, setIsReading] = useState(INITIAL_HEIGHT > SHORT_WINDOW_HEIGHT);
  const [isEndNear, setIsEndNear] = useState(false);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    if (contentOffset.y > READING_OFFSET) setIsReading(true);
    const toEnd = contentSize.height - contentOffset.y - layoutMeasurement.height;
    setIsEndNear(toEnd < layoutMeasurement.height);
  };
  return { isReading, isEndNear, onScroll };
}

function useSharing({ product }: ShownProduct) {
  const [isSharing, setIsSharing] = useState(false);
  const share = async () => {
    if (!product) return;
    setIsSharing(!product.dynamicLink);
    await shareProduct(product);
    track('SHARE', { content: 'product', medium: 'url', identifier: product.id });
    setIsSharing(false);
  };
  return { isSharing, share };
}

function getPictures({ opened, product }: ShownProduct) {
  if (!product) return [getProductImage(opened)];
  return getProductImages(product)
    .sort((one, other) => (one.position ?? 0) - (other.position ?? 0))
    .flatMap(({ sourceUrl }) => sourceUrl ?? []);
}

type UnreadProps = {
  shown: ShownProduct;
  openAddTo: () => void;
  openExpirationDate: () => void;
  actionsCard: ReactNode;
};

/** What the user came for often needs no more than the product's name. */
const UnreadProduct = ({ shown, actionsCard, ...actions }: UnreadProps) => (
  <>
    {!!shown.opened.productName && (
      <>
        <ProductMeta
          onAddTo={actions.openAddTo}
          product={shown.opened}
          purchase={shown.purchase}
          quantityInPantry={shown.quantityInPantry}
        />
        <MutatePurchaseContainer
          border
          deleteTextButton
          onEditExpDate={actions.openExpirationDate}
          purchase={shown.purchase}
          undoRemove
        />
        {actionsCard}
      </>
    )}
    <TryAgain onPress={shown.readAgain} reason={shown.whyFailed} />
  </>
);

type ContentProps = Pick<Screen, 'navigation' | 'route'> & {
  shown: ShownProduct;
  changes: ProductChanges;
  openAddTo: () => void;
  openExpirationDate: () => void;
  isReading: boolean;
  isEndNear: boolean;
};

function Content({ navigation, route, shown, changes, ...actions }: ContentProps) {
  const { purchase, purchases, isProductLoading, isHistoryLoading } = shown;
  const { onSwapProduct, notCandidate, node } = route.params;
  const actionsCard = (
    <ProductActionsCard
      addProductToPlan={changes.addToPlan}
      addToShoppingList={changes.addToShoppingList}
      isInShoppingList={Boolean(shown.listItem)}
      onCreatePurchase={changes.addToPantry}
      removeFromShoppingList={changes.removeFromShoppingList}
    />
  );
  if (shown.hasFailed) {
    if (onSwapProduct) return <TryAgain onPress={shown.readAgain} reason={shown.whyFailed} />;
    return <UnreadProduct {...actions} actionsCard={actionsCard} shown={shown} />;
  }
  const product = isProductLoading ? shown.opened : shown.product;
  if (!product) return <Loading />;

  const loading = isProductLoading || isHistoryLoading;
  const ingredient = product.coreIngredient?.name;
  const openCategory = () => {
    const title = product.category?.name;
    if (!title) return;
    navigation.navigate('SimpleCategoryProductsListContainer', { title, subcategories: [title] });
  };
  return (
    <>
      <ProductMeta
        onAddTo={actions.openAddTo}
        product={product}
        purchase={purchase}
        quantityInPantry={shown.quantityInPantry}
      />
      {onSwapProduct ? (
        <SwapProductButton
          disabled={!shown.product}
          notCandidate={notCandidate}
          onSwapProduct={onSwapProduct}
        />
      ) : (
        <MutatePurchaseContainer
          border
          deleteTextButton
          loading={loading}
          onEditExpDate={actions.openExpirationDate}
          purchase={purchase}
          undoRemove
          usePlaceholder={Boolean(node.status)}
        />
      )}
      {!!product.upc && product.brand !== NO_BRAND && <ProductStorePrices productId={product.id} />}
      <AfterFirstFrame>
        <ProductContainerCollapsibles
          isHistoryLoading={isHistoryLoading}
          loading={loading}
          onExpandDetails={() => track('EXPAND_PRODUCT_DETAILS')}
          onExpandPurchaseHistory={() => track('EXPAND_PRODUCT_PURCHASE_HISTORY')}
          onSeeAllFromCategory={openCategory}
          product={product}
          purchases={purchases}
        />
        {actionsCard}
        <ProductNutrition product={shown.product} />
        {shown.product?.default === false && (
          <UserReviews bottomBorder product={shown.product} productId={product.id} />
        )}
        {actions.isReading ? (
          <>
            <RecipesWithIngredient loading={isProductLoading} name={ingredient} singleCookNowSet />
            <RelatedProducts productId={product.id} />
            {!!product.brand && <RelatedProducts brand={product.brand} productId={product.id} />}
            {/* The last list, because there are dozens of rows for common ingredients. */}
            <RecipesWithIngredient isEndNear={actions.isEndNear} name={ingredient} />
          </>
        ) : (
          <View style={styles.roomToScroll} />
        )}
        <FoundSomethingWrong id={product.id} type={REPORT_TYPE.PRODUCT} />
      </AfterFirstFrame>
    </>
  );
}

function ProductScreen({ navigation, route }: Screen) {
  const shown = useShownProduct(route.params);
  const changes = useProductChanges(shown);
  const favorite = useFavorite(shown.product);
  const { isSharing, share } = useSharing(shown);
  const { onScroll, ...progress } = useReadingProgress();
  const { openOptions, openExpirationDate } = useProductSheets(
    shown,
    { ...changes, toggleFavorite: favorite.toggle },
    navigation,
  );

  const { isGone } = shown;
  useWhen(isGone, () => closeScreen(route));

  const purchaseId = route.params.node.id;
  useEffect(() => {
    if (!purchaseId) return;
    const search_term = appStore.getState().productSearchProps.submittedSearchTerm;
    track('VIEW_ITEM', { search_term, item_id: purchaseId, type: 'purchase' });
  }, [purchaseId]);

  const renderHeader = () => (
    <ProductHeader
      isFavorite={favorite.isFavorite}
      isKnown={Boolean(shown.product)}
      isNameless={!(shown.product ?? shown.opened).productName}
      isSharing={isSharing}
      onBack={() => navigation.goBack()}
      onOptions={() => openOptions()}
      onShare={share}
      onToggleFavorite={favorite.toggle}
    />
  );

  return (
    <ProductParallaxScrollView
      imageContainerStyle={styles.pictures}
      imageProps={{ resizeMode: 'contain', visibleFraction: shown.fractionLeft }}
      images={getPictures(shown)}
      imageStyle={styles.picture}
      loading={shown.isProductLoading && !shown.opened.largeImageFile}
      onScroll={onScroll}
      product={shown.product}
      renderHeaderCollapsed={renderHeader}
      renderHeaderExpanded={renderHeader}
      renderUploadButton={look => <UploadProductImageButton {...look} product={shown.product} />}
    >
      <Content
        {...progress}
        changes={changes}
        navigation={navigation}
        openAddTo={() => openOptions({ addTo: true })}
        openExpirationDate={openExpirationDate}
        route={route}
        shown={shown}
      />
    </ProductParallaxScrollView>
  );
}

/** The key resets the screen's state when it shows another product. */
export default function ProductContainer(screen: Screen) {
  return <ProductScreen {...screen} key={screen.route.params.node.product.id} />;
}

const styles = StyleSheet.create({
  pictures: { paddingTop: 15 },
  picture: { borderRadius: 10, height: 200, width: 200 },
  roomToScroll: { height: 330 },
});
