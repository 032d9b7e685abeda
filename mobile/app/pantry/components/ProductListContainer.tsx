import dayjs from 'dayjs';
import { Component } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import Loading from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { logError } from '../../core/logging/log';
import { showFailure } from '../../core/toast/failures';
import { ToastService } from '../../core/toast/toastService';
import { triggerHapticFeedback } from '../../platform/haptics';
import { RefreshControl } from '../../platform/RefreshControl';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import type { ProductCardEdge } from '../../products/catalog/productsCatalog';
import {
  type WithReadPurchasesOfProducts,
  withReadPurchasesOfProducts,
} from '../../products/catalog/withProductPurchases';
import { type WithProducts, withProductsQuery } from '../../products/catalog/withProducts';
import {
  type WithCreatePurchase,
  type WithUpdatePurchaseAdditionalInfo,
  withCreateMutation,
  withUpdatePurchaseAdditionalInfo,
} from '../catalog/withPurchaseChanges';
import { changePurchases } from '../changePurchases';
import { AddableProductRow, type ListedPurchase, type OpenedProduct } from './AddableProductRow';
import { ProductListHeader } from './ProductListHeader';
import { PurchaseListFooter } from './PurchaseListFooter';

type Product = ProductCardEdge['node'];

type Props = WithNavigation &
  WithProducts &
  WithReadPurchasesOfProducts &
  WithCreatePurchase &
  WithUpdatePurchaseAdditionalInfo & {
    submittedSearchTerm: string;
    activeProductCategoryFilters: string[];
  };

type State = {
  purchaseByProductId: { [productId: string]: ListedPurchase | undefined };
  loading: boolean;
};

const pendingPurchase = (product: Product): ListedPurchase => ({
  id: `pending_${product.id}`,
  product,
  status: 'IN_STOCK',
  availableQuantity: 1,
  recordedAt: dayjs().format('YYYY-MM-DD HH:mm'),
  optimisticPurchase: true,
});

/** Products of the catalog: what the pantry lacks is added with one tap, the rest is counted. */
export class ProductListContainerPure extends Component<Props, State> {
  state: State = { purchaseByProductId: {}, loading: true };

  /** Those whose purchases were asked for. */
  private currentProductIds = new Set<string>();

  componentDidMount() {
    this.followProducts();
  }

  componentDidUpdate({ allProducts, error }: Props) {
    if (allProducts !== this.props.allProducts || error !== this.props.error) this.followProducts();
  }

  private async followProducts() {
    const { allProducts, error } = this.props;
    if (error) showFailure(error);
    if (!allProducts) return;
    const productIds = allProducts.edges
      .map(({ node }) => node.id)
      .filter(id => !this.currentProductIds.has(id));
    if (productIds.length) {
      for (const id of productIds) this.currentProductIds.add(id);
      await this.readPurchases(productIds);
    }
    this.setState({ loading: false });
  }

  private async readPurchases(productIds: string[]) {
    try {
      for (const purchase of await this.props.readPurchasesOfProducts(productIds)) {
        if (purchase.product) this.setPurchase(purchase.product.id, purchase);
      }
    } catch (failure) {
      // The products can still be added: the back end knows what the pantry holds.
      logError(failure);
    }
  }

  private setPurchase(productId: string, purchase?: ListedPurchase) {
    this.setState(({ purchaseByProductId }) => ({
      purchaseByProductId: { ...purchaseByProductId, [productId]: purchase },
    }));
  }

  private onAdd = async (product: Product) => {
    triggerHapticFeedback();
    this.setPurchase(product.id, pendingPurchase(product));
    try {
      const { data } = await this.props.createPurchase({ productId: product.id });
      const { purchase, message } = data?.createPurchase ?? {};
      if (purchase) this.settle(product.id, purchase);
      else {
        this.setPurchase(product.id);
        if (message) ToastService.showToast(message);
        // A housemate may have added it since the list was read.
        this.readPurchases([product.id]);
      }
    } catch (error) {
      this.setPurchase(product.id);
      showFailure(error);
    }
  };

  /** While the purchase was being created, the user may have chosen another quantity. */
  private settle(productId: string, created: ListedPurchase) {
    const { availableQuantity } = this.state.purchaseByProductId[productId] ?? {};
    this.setPurchase(productId, created);
    if (!availableQuantity || availableQuantity === created.availableQuantity) return;
    changePurchases({
      purchaseIds: [created.id],
      change: { availableQuantity },
      save: () =>
        this.props.updatePurchase({
          purchaseId: created.id,
          availableQuantityFloat: availableQuantity,
        }),
    });
  }

  private onChangePending = (productId: string, availableQuantity: number) =>
    this.setState(({ purchaseByProductId }) => {
      const purchase = purchaseByProductId[productId];
      if (!purchase?.optimisticPurchase) return null;
      const changed = { ...purchase, availableQuantity };
      return { purchaseByProductId: { ...purchaseByProductId, [productId]: changed } };
    });

  private onRemovePending = (productId: string) => this.setPurchase(productId);

  private onOpen = (node: OpenedProduct) =>
    this.props.navigation.push('ProductContainer', { node });

  private fetchMore = () => {
    const { allProducts, fetchMore } = this.props;
    fetchNextPage(allProducts?.pageInfo.hasNextPage, fetchMore);
  };

  render() {
    const { allProducts, error, refetch } = this.props;
    const { submittedSearchTerm, activeProductCategoryFilters } = this.props;
    const { purchaseByProductId, loading } = this.state;
    if (error && !allProducts) return <TryAgain onPress={refetch} />;
    if (loading || !allProducts) return <Loading />;
    return (
      <FlatList
        contentContainerStyle={styles.list}
        data={allProducts.edges}
        extraData={purchaseByProductId}
        keyboardShouldPersistTaps="handled"
        keyExtractor={({ node }) => node.id}
        ListFooterComponent={<PurchaseListFooter pageInfo={allProducts.pageInfo} />}
        ListHeaderComponent={
          <ProductListHeader
            activeProductCategoryFilters={activeProductCategoryFilters}
            submittedSearchTerm={submittedSearchTerm}
          />
        }
        onEndReached={this.fetchMore}
        onEndReachedThreshold={0.4}
        refreshControl={<RefreshControl onRefresh={refetch} />}
        renderItem={({ item: { node } }) => (
          <AddableProductRow
            onAdd={this.onAdd}
            onChangePending={this.onChangePending}
            onOpen={this.onOpen}
            onRemovePending={this.onRemovePending}
            product={node}
            purchase={purchaseByProductId[node.id]}
          />
        )}
        style={styles.screen}
      />
    );
  }
}

export const ProductListContainer = withNavigation(
  withProductsQuery(
    withReadPurchasesOfProducts(
      withCreateMutation(withUpdatePurchaseAdditionalInfo(ProductListContainerPure)),
    ),
  ),
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { alignSelf: 'center', maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
});
