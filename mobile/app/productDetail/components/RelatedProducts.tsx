import { StyleSheet, View } from 'react-native';
import { Loading } from '../../components/common/Loading';
import { type WithNavigation, withNavigation } from '../../components/common/withNavigation';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { type WithRelatedProducts, withRelatedProducts } from '../../products/catalog/withProducts';
import ProductsRow from '../../recipeSearch/components/ProductsRow';

type Props = WithNavigation & WithRelatedProducts & { productId: string; brand?: string | null };

/** Other products: of the same brand when one is given, else of the same kind. */
export function RelatedProductsPure({ brand, relatedProductsQuery, fetchMore, navigation }: Props) {
  const { data, loading } = relatedProductsQuery;
  const products = data?.relatedProducts.edges.map(({ node }) => node) ?? [];
  const isFirstLoad = loading && Boolean(brand);
  if (brand === 'Larderix Default' || (products.length === 0 && !isFirstLoad)) return null;

  const hasNextPage = data?.relatedProducts.pageInfo.hasNextPage;
  return (
    <View style={styles.row}>
      <ProductsRow
        handleFetchMore={() => fetchNextPage(hasNextPage, fetchMore)}
        loading={isFirstLoad}
        onOpen={product => navigation.push('ProductContainer', { node: { product } })}
        products={products}
        renderFooter={() => (hasNextPage ? <Loading /> : null)}
        title={brand ? `More by ${brand}` : 'Related Products'}
      />
    </View>
  );
}

export default withNavigation(withRelatedProducts(RelatedProductsPure));

const styles = StyleSheet.create({ row: { paddingVertical: 18 } });
