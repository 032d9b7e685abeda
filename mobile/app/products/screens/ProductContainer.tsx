/*
 * Shows one product with its pictures, pantry controls, prices, history and related products, and
 * starts the changes that the user can make to it. Wrappers at the bottom feed queries, mutations
 * and store values in as props; getters work out the current product, purchase and pictures from
 * these on each read, so nothing fetched is copied into state. Until the back end has answered,
 * the getters and the content fall back on the product and purchase that the route handed over.
 * State holds just what no query knows: a favorite mark on its way, a share in progress and
 * whether the user has scrolled down.
 */
import { Component } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { type ConnectedProps, connect } from 'react-redux';
import { FoundSomethingWrong } from '../../components/common/FoundSomethingWrong';
import { Loading } from '../../components/common/Loading';
import { ProductParallaxScrollView } from '../../components/common/ProductParallaxScrollView';
import { TryAgain } from '../../components/common/TryAgain';
import { openOptionsModal } from '../../core/actions/modalActions';
import { track } from '../../core/analytics/track';
import { isBuilt } from '../../core/navigation/builtScreens';
import { NavigationService } from '../../core/navigation/navigationService';
import type { HeldProduct, ScreenProps } from '../../core/navigation/routeParams';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import type { RootState } from '../../core/store/state';
import { showFailure } from '../../core/toast/failures';
import { getProductImage, getProductImages } from '../../core/utils/images';
import { oneAtATime } from '../../core/utils/oneAtATime';
import { ProductActionsCard } from '../../ingredients/components/ProductActionsCard';
import {
  type WithCreatePurchase,
  type WithUpdatePurchaseAdditionalInfo,
  withCreateMutation,
  withUpdatePurchaseAdditionalInfo,
} from '../../pantry/catalog/withPurchaseChanges';
import { MutatePurchaseContainer } from '../../pantry/components/MutatePurchaseContainer';
import MutatePurchaseModal from '../../pantry/components/MutatePurchaseModal';
import { getExpirationWindow } from '../../pantry/expiration';
import { isConsumed, isInStock, type PurchaseEdge } from '../../pantry/purchaseRecord';
import { addProductToPlan } from '../../plans/planActions';
import { triggerHapticFeedback } from '../../platform/haptics';
import {
  type WithShoppingListProduct,
  withShoppingListProductQuery,
} from '../../shopping/catalog/withShoppingList';
import {
  type WithAddProductsToShoppingList,
  type WithDeleteShoppingListItems,
  withAddProductsToShoppingListMutation,
  withDeleteShoppingListItemsMutation,
} from '../../shopping/catalog/withShoppingListChanges';
import type { Product } from '../catalog/productsCatalog';
import { type WithPurchaseHistory, withPurchaseHistory } from '../catalog/withProductPurchases';
import {
  type WithFavoriteProduct,
  type WithProduct,
  withFavoriteProductMutation,
  withProduct,
} from '../catalog/withProducts';
import { ProductContainerCollapsibles } from '../components/ProductContainerCollapsibles';
import { ProductHeader } from '../components/ProductHeader';
import ProductMeta from '../components/ProductMeta';
import ProductOptionsModal from '../components/ProductOptionsModal';
import ProductStorePrices from '../components/ProductStorePrices';
import RelatedProducts from '../components/RelatedProducts';
import { SwapProductButton } from '../components/SwapProductButton';
import { UploadProductImageButton } from '../components/UploadProductImageButton';
import { getCurrentPurchase } from '../currentPurchase';
import { productChanges } from '../productChanges';
import { refreshProduct } from '../refreshProduct';
import { shareProduct } from '../shareProduct';

/** Past this offset the user is reading, and what stands further down is fetched. */
const READING_OFFSET = 110;

const connector = connect(
  ({ productSearchProps, productProps }: RootState) => ({
    submittedSearchTerm: productSearchProps.submittedSearchTerm,
    activePurchaseCategoryFilters: productProps.activePurchaseCategoryFilters,
  }),
  { openOptionsModal, addProductToPlan },
);

/**
 * Each With type is supplied by one of the wrappers composed below the class, so a new one here
 * needs its wrapper there too.
 */
type Props = ScreenProps<'ProductContainer'> &
  ConnectedProps<typeof connector> &
  WithProduct &
  WithPurchaseHistory &
  WithShoppingListProduct &
  WithAddProductsToShoppingList &
  WithDeleteShoppingListItems &
  WithCreatePurchase &
  WithUpdatePurchaseAdditionalInfo &
  WithFavoriteProduct;

type State = {
  /** What the Save button was pressed for, until the back end has answered. */
  isFavorite?: boolean;
  isSharing: boolean;
  /**
   * Turns true once and never back, so the related products stay in place when the user scrolls up
   * again.
   */
  isReading: boolean;
};

/** Lists hand over the fields that they hold; links know only the id. */
type ShownProduct = HeldProduct & Partial<Omit<Product, keyof HeldProduct>>;

/**
 * One error stands for both queries, the product's first, so that two failures at once give a
 * single toast.
 */
const errorOf = ({ productQuery, purchaseHistoryQuery }: Props) =>
  productQuery.error ?? purchaseHistoryQuery.error;

export class ProductContainerPure extends Component<Props, State> {
  state: State = { isSharing: false, isReading: false };

  componentDidMount() {
    // This is the id of the node, not of its product; a screen opened without one records no view.
    const { id } = this.props.route.params.node;
    const { submittedSearchTerm } = this.props;
    if (id) track('VIEW_ITEM', { search_term: submittedSearchTerm, item_id: id, type: 'purchase' });
    // An error that is there from the start never shows up as a difference in componentDidUpdate,
    // so it has to be told here.
    const error = errorOf(this.props);
    if (error) showFailure(error);
    // The cache outlives the application: what it knows shows at once, but may be old.
    if (this.product && this.purchases) refreshProduct(this.product.id);
  }

  /**
   * Errors are compared by identity: rendering again with the same error object stays silent,
   * while a new one from a later attempt is told.
   */
  componentDidUpdate(previous: Props) {
    const error = errorOf(this.props);
    if (error && error !== errorOf(previous)) showFailure(error);
  }

  get held(): ShownProduct {
    return this.props.route.params.node.product;
  }

  /** What the back end says of the product; nothing before it has answered. */
  get product() {
    // The previous answer fills in while a query has no current data, so the screen doesn't fall
    // back to an empty state during a new request. A null product becomes undefined, which callers
    // treat as not known yet.
    const { data, previousData } = this.props.productQuery;
    return (data ?? previousData)?.product ?? undefined;
  }

  /**
   * Undefined means that there is no answer yet, which differs from a history with no edges:
   * purchase uses the opening record only in the first case.
   */
  get purchases() {
    const { data, previousData } = this.props.purchaseHistoryQuery;
    return (data ?? previousData)?.householdPurchases;
  }

  /** What the product's pantry controls act on; at first the purchase that the screen opened with. */
  get purchase() {
    const { node } = this.props.route.params;
    // Only a node with a status is a purchase; without one the screen was opened for a bare
    // product and there is nothing to act on.
    const opened: PurchaseEdge | undefined = node.status ? { node } : undefined;
    // Once the history is there it alone decides, even when it yields no purchase, so an outdated
    // opening record can't come back.
    const current = this.purchases ? getCurrentPurchase(this.purchases.edges, node.id) : opened;
    return current && { node: { ...current.node, product: this.product ?? this.held } };
  }

  get listItem() {
    return this.props.shoppingListProductQuery.data?.shoppingListProduct;
  }

  /**
   * A pressed mark wins over the stored one, also when it is false: with a state of false and a
   * stored true, the ?? stops at false and the button shows "Save".
   */
  get isFavorite() {
    return this.state.isFavorite ?? this.product?.isUserFavorite ?? false;
  }

  get images() {
    const { product } = this;
    if (!product) return [getProductImage(this.held)];
    // Pictures without a position count as 0 and so come first: positions 2, none, 1 are shown as
    // none, 1, 2. Those without a sourceUrl are dropped.
    return getProductImages(product)
      .sort((one, other) => (one.position ?? 0) - (other.position ?? 0))
      .flatMap(({ sourceUrl }) => sourceUrl ?? []);
  }

  /** The part of the pictures that is drawn clear. */
  get visibleFraction() {
    const { node } = this.purchase ?? {};
    // In stock with an availableQuantity of 0.25, a quarter is drawn clear. No purchase, one that
    // is not in stock, and a missing or zero quantity all give 1, the whole picture.
    return (node && isInStock(node) && node.availableQuantity) || 1;
  }

  /**
   * Both queries are read again, whichever failed, and each has its own catch, so one failing
   * doesn't stop the other.
   */
  readAgain = () => {
    for (const { refetch } of [this.props.productQuery, this.props.purchaseHistoryQuery]) {
      refetch().catch(showFailure);
    }
  };

  /**
   * Built while the instance is still being constructed: fields declared below, such as
   * toggleFavorite, are not set yet and can't be read during this call. It gets the instance, not
   * its props, so that later reads through it see current values.
   */
  changes = productChanges(this);

  addProductToPlan = () => {
    const { product } = this;
    if (!product) return;
    // Stays undefined for a product without a category or without a default plan category; the
    // product is added all the same.
    const categoryId = product.category?.defaultPlanCategory?.id;
    this.props.addProductToPlan({ productId: product.id, categoryId, product });
  };

  /**
   * Shows the new mark at once, then saves it and reads the product again. The change carries only
   * the product's id, not the wanted value, so a second one sent meanwhile could not say what the
   * user wants; oneAtATime drops taps until the first is finished.
   */
  toggleFavorite = oneAtATime(async () => {
    const { product } = this;
    if (!product) return;
    triggerHapticFeedback();
    this.setState({ isFavorite: !product.isUserFavorite });
    try {
      await this.props.toggleFavorite({ productId: product.id });
      // Awaited before the mark is cleared; otherwise the button would jump back to the old stored
      // value until the new one arrived.
      await refreshProduct(product.id);
    } catch (error) {
      showFailure(error);
    }
    // Reached after success and failure alike. Then the stored value shows again: after a failed
    // save of a new mark, "Saved" turns back into "Save".
    this.setState({ isFavorite: undefined });
  });

  onShare = async () => {
    const { product } = this;
    if (!product) return;
    // Busy only when the product has no link yet; with a dynamicLink at hand the flag stays false.
    this.setState({ isSharing: !product.dynamicLink });
    await shareProduct(product);
    track('SHARE', { content: 'product', medium: 'url', identifier: product.id });
    this.setState({ isSharing: false });
  };

  /**
   * The modal gets a snapshot: product, purchase and flags are those of the moment of opening,
   * while the handlers read the screen's current values when pressed. A missing purchase counts as
   * consumed. The spread of changes comes last and would replace a prop of the same name above it.
   * The header opens the modal with addTo false, the product's details with true.
   */
  openOptions = (addTo: boolean) => {
    const { product, purchase } = this;
    if (!product) return;
    this.props.openOptionsModal({
      content: (
        <ProductOptionsModal
          addProductToPlan={this.planAction}
          addTo={addTo}
          isConsumed={!purchase || isConsumed(purchase.node)}
          isInPantry={Boolean(purchase && isInStock(purchase.node))}
          isInShoppingList={Boolean(this.listItem)}
          onEditExpDate={this.onEditExpDate}
          onEditProduct={this.onEditProduct}
          onEditProductImages={this.onEditProductImages}
          product={product}
          purchase={purchase?.node}
          toggleFavorite={this.toggleFavorite}
          {...this.changes}
        />
      ),
    });
    track('OPEN_PRODUCT_OPTIONS_MODAL');
  };

  onAddTo = () => this.openOptions(true);

  /**
   * Needs a purchase but not the back end's product: before that answer the modal opens without
   * expiration data and with the picture handed over by the route.
   */
  onEditExpDate = () => {
    const { product, purchase } = this;
    if (!purchase) return;
    this.props.openOptionsModal({
      content: (
        <MutatePurchaseModal
          expirationData={product && getExpirationWindow(product)}
          imageUri={getProductImage(product ?? this.held)}
          purchase={purchase}
        />
      ),
    });
    track('OPEN_PRODUCT_EXPIRATION');
  };

  onEditProduct = () =>
    this.props.navigation.navigate('CreateProductContainer', {
      product: this.product,
      hideTabNav: true,
    });

  onEditProductImages = () => {
    const { product } = this;
    if (!product) return;
    this.props.navigation.navigate('CreateProductUploadImagesContainer', {
      node: { product },
      product,
      hideTabNav: true,
      onBack: NavigationService.goBack,
    });
  };

  onSeeAllFromCategory = () => {
    // The category's name serves both as the title and as the only subcategory to list, so a
    // product without one leads nowhere.
    const title = this.product?.category?.name;
    if (!title) return;
    this.props.navigation.navigate('SimpleCategoryProductsListContainer', {
      title,
      subcategories: [title],
    });
  };

  onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Scroll events come in quick succession; checking the flag first means that state is set
    // once. The offset must be passed, so exactly 110 does not count yet.
    if (!this.state.isReading && nativeEvent.contentOffset.y > READING_OFFSET) {
      this.setState({ isReading: true });
    }
  };

  /** Nothing happens to it while there are no plans. */
  get planAction() {
    return isBuilt('PlanContainer') ? this.addProductToPlan : undefined;
  }

  renderHeader = () => (
    <ProductHeader
      isFavorite={this.isFavorite}
      isKnown={Boolean(this.product)}
      isSharing={this.state.isSharing}
      onBack={() => this.props.navigation.goBack()}
      onOptions={() => this.openOptions(false)}
      onShare={this.onShare}
      onToggleFavorite={this.toggleFavorite}
    />
  );

  renderContent() {
    const { productQuery, purchaseHistoryQuery, route } = this.props;
    const { purchases, purchase } = this;
    // An error replaces the content only when there is no earlier answer to show. With one, the
    // old content stays and the toast alone tells of the failure.
    if ((productQuery.error && !this.product) || (purchaseHistoryQuery.error && !purchases)) {
      return <TryAgain onPress={this.readAgain} />;
    }
    // During loading the fields handed over on opening are drawn. After it only the back end's
    // product counts, and its absence shows the loading sign.
    const product: ShownProduct | undefined = productQuery.loading ? this.held : this.product;
    if (!product) return <Loading />;
    const loading = productQuery.loading || purchaseHistoryQuery.loading;
    // When the route brings onSwapProduct, the swap button takes the place of the pantry controls.
    // It stays disabled until the back end's product is known, while the rest can already be drawn
    // from the held fields.
    return (
      <>
        <ProductMeta onAddTo={this.onAddTo} product={product} purchase={purchase} />
        {route.params.onSwapProduct ? (
          <SwapProductButton
            disabled={!this.product}
            notCandidate={route.params.notCandidate}
            onSwapProduct={route.params.onSwapProduct}
          />
        ) : (
          <MutatePurchaseContainer
            border
            deleteTextButton
            loading={loading}
            onEditExpDate={this.onEditExpDate}
            purchase={purchase}
            undoRemove
            usePlaceholder={Boolean(route.params.node.status)}
          />
        )}
        {!!product.upc && product.brand !== 'Larderix Default' && (
          <ProductStorePrices product={product} />
        )}
        <ProductContainerCollapsibles
          loading={loading}
          onExpandDetails={() => track('EXPAND_PRODUCT_DETAILS')}
          onExpandPurchaseHistory={() => track('EXPAND_PRODUCT_PURCHASE_HISTORY')}
          onSeeAllFromCategory={this.onSeeAllFromCategory}
          product={product}
          purchaseHistoryQuery={{
            loading: purchaseHistoryQuery.loading,
            householdPurchases: purchases,
          }}
        />
        <ProductActionsCard
          addProductToPlan={this.planAction}
          addToShoppingList={this.changes.addToShoppingList}
          isInShoppingList={Boolean(this.listItem)}
          onCreatePurchase={this.changes.onCreatePurchase}
          removeFromShoppingList={this.changes.removeFromShoppingList}
        />
        {this.state.isReading ? (
          <>
            <RelatedProducts productId={product.id} />
            {!!product.brand && <RelatedProducts brand={product.brand} productId={product.id} />}
          </>
        ) : (
          <View style={styles.roomToScroll} />
        )}
        <FoundSomethingWrong id={product.id} type={REPORT_TYPE.PRODUCT} />
      </>
    );
  }

  /**
   * The pictures count as loading only if the route brought no large image; otherwise that one is
   * shown while the query runs.
   */
  render() {
    return (
      <ProductParallaxScrollView
        imageProps={{ resizeMode: 'contain', visibleFraction: this.visibleFraction }}
        imageContainerStyle={styles.pictures}
        images={this.images}
        imageStyle={styles.picture}
        loading={this.props.productQuery.loading && !this.held.largeImageFile}
        onScroll={this.onScroll}
        product={this.product}
        renderHeaderCollapsed={this.renderHeader}
        renderHeaderExpanded={this.renderHeader}
        renderUploadButton={look => <UploadProductImageButton {...look} product={this.product} />}
      >
        {this.renderContent()}
      </ProductParallaxScrollView>
    );
  }
}

/**
 * The mutations are wrapped directly around the exported class, which tests can therefore render
 * with fakes in their place.
 */
const WithChanges = withAddProductsToShoppingListMutation(
  withDeleteShoppingListItemsMutation(
    withCreateMutation(
      withUpdatePurchaseAdditionalInfo(withFavoriteProductMutation(ProductContainerPure)),
    ),
  ),
);

/**
 * The store connection is outermost and the queries enclose the mutations, so store values and
 * query results have to pass through the wrappers inside them to reach the screen.
 */
const WithData = connector(
  withProduct(withPurchaseHistory(withShoppingListProductQuery(WithChanges))),
);

/** Opening another product in the same place starts afresh. */
export default (screen: ScreenProps<'ProductContainer'>) => (
  <WithData {...screen} key={screen.route.params.node.product.id} />
);

/**
 * roomToScroll holds the place of the related products until they are fetched. The page has to
 * stay long enough to scroll past READING_OFFSET, or isReading could not turn true and they would
 * never appear.
 */
const styles = StyleSheet.create({
  pictures: { paddingTop: 15 },
  picture: { borderRadius: 10, height: 200, width: 200 },
  roomToScroll: { height: 330 },
});
