import { NO_BRAND } from 'backend/schema/words';
import { StyleSheet, View } from 'react-native';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import { useRelatedProducts } from '../../products/catalog/useProducts';
import { ProductsRow } from './ProductsRow';

type Props = { productId: string; brand?: string | null };

/** Lists products of the same brand or, without `brand`, of the same kind. */
export function RelatedProducts({ productId, brand }: Props) {
  const { data, loading, readMore } = useRelatedProducts(productId, Boolean(brand));
  const products = data?.edges.map(({ node }) => node) ?? [];
  const isFirstLoad = loading && Boolean(brand);
  if (brand === NO_BRAND || (products.length === 0 && !isFirstLoad)) return null;
  return (
    <View style={styles.row}>
      <ProductsRow
        loading={isFirstLoad}
        onOpen={product => NavigationService.pushStack('ProductContainer', { node: { product } })}
        products={products}
        readMore={readMore}
        renderFooter={() => (data?.pageInfo.hasNextPage ? <Loading /> : null)}
        title={brand ? `More by ${brand}` : 'Related Products'}
      />
    </View>
  );
}

const styles = StyleSheet.create({ row: { paddingVertical: 18 } });
