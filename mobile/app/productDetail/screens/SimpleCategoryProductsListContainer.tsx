import { Component } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { MAX_MOBILE_WIDTH } from '../../platform/screenLimits';
import type { ProductCardEdge } from '../../products/catalog/productsCatalog';
import { type WithProducts, withProductsQuery } from '../../products/catalog/withProducts';
import ProductItem from '../../products/components/ProductItem';
import {
  type WithProductsOnList,
  withAddProductsToShoppingList,
} from '../../shoppingList/catalog/withProductsOnList';

type Props = WithProducts & WithProductsOnList & { title: string };

/** The products of one shelf; each can be put on the shopping list. */
export class SimpleCategoryProductsList extends Component<Props> {
  componentDidMount() {
    this.leaveWhenFailed();
  }

  componentDidUpdate({ error }: Props) {
    if (!error) this.leaveWhenFailed();
  }

  leaveWhenFailed() {
    const { allProducts, error } = this.props;
    if (!error || allProducts) return;
    NavigationService.goBack();
    ToastService.showNetworkErrorToast();
  }

  fetchMore = () => {
    const { allProducts, fetchMore } = this.props;
    return fetchNextPage(allProducts?.pageInfo.hasNextPage, fetchMore);
  };

  renderProduct = ({ item: { node } }: { item: ProductCardEdge }) => (
    <ProductItem
      addProductToShoppingList={this.props.onAddToShoppingList}
      onOpen={product => NavigationService.pushStack('ProductContainer', { node: { product } })}
      product={node}
      removeProductFromShoppingList={this.props.onRemoveFromShoppingList}
      shopping
      slItemId={this.props.shoppingListProductIds[node.id]}
    />
  );

  render() {
    const { title, allProducts, shoppingListProductIds } = this.props;
    return (
      <View style={styles.screen}>
        <SimpleHeader title={title} />
        {allProducts ? (
          <FlatList
            contentContainerStyle={styles.list}
            data={allProducts.edges}
            extraData={shoppingListProductIds}
            keyExtractor={({ node }) => node.id}
            ListFooterComponent={
              allProducts.pageInfo.hasNextPage ? (
                <Loading style={styles.loadingMore} />
              ) : (
                <Text style={styles.end}>That's all the products in this list</Text>
              )
            }
            onEndReached={this.fetchMore}
            onEndReachedThreshold={0.5}
            renderItem={this.renderProduct}
            showsVerticalScrollIndicator={false}
          />
        ) : (
          <Loading />
        )}
      </View>
    );
  }
}

const WithData = withProductsQuery(withAddProductsToShoppingList(SimpleCategoryProductsList));

export default ({ route }: ScreenProps<'SimpleCategoryProductsListContainer'>) => (
  <WithData
    activeProductSubcategoryFilters={route.params?.subcategories}
    title={route.params?.title ?? 'More products'}
  />
);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { alignSelf: 'center', maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
  loadingMore: { marginBottom: 100 },
  end: { ...TEXTS.note, marginVertical: 50, textAlign: 'center' },
});
