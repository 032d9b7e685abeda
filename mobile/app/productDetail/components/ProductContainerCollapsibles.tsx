import { StyleSheet, Text, View } from 'react-native';
import { CollapsibleContent } from '../../components/lists/CollapsibleContent';
import { getIsExpandedIcon } from '../../components/lists/expandedIcon';
import { FadingPlaceholder } from '../../components/waiting/FadingPlaceholder';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import type { ProductPurchaseEdge } from '../../products/catalog/productPurchasesCatalog';
import type { Product } from '../../products/catalog/productsCatalog';
import { PurchaseHistory } from './PurchaseHistory';
import { SimpleHtml } from './SimpleHtml';

type DescribedProduct = Partial<
  Pick<
    Product,
    | 'description'
    | 'bulletDescription'
    | 'downstreamDescription'
    | 'ingredients'
    | 'category'
    | 'coreIngredient'
  >
>;

type Props = {
  product: DescribedProduct;
  loading: boolean;
  purchases?: readonly ProductPurchaseEdge[];
  isHistoryLoading: boolean;
  onExpandDetails: () => void;
  onExpandPurchaseHistory: () => void;
  onSeeAllFromCategory: () => void;
};

function descriptionOf({
  description,
  bulletDescription,
  downstreamDescription,
}: DescribedProduct) {
  const text =
    bulletDescription || downstreamDescription
      ? `${bulletDescription ?? ''} </br> </br> ${downstreamDescription ?? ''}`
      : (description ?? '');
  return text.replaceAll('|', '<br/>');
}

const MOST_IN_HISTORY = 5;

const renderArrow = (isExpanded: boolean) => getIsExpandedIcon(isExpanded, TEXT_DARK, 24);

const SectionPlaceholder = () => (
  <View style={styles.placeholder}>
    <FadingPlaceholder style={styles.placeholderTitle} />
    <FadingPlaceholder style={styles.placeholderArrow} />
  </View>
);

/** Sections with the product's description, details and purchase history. */
export function ProductContainerCollapsibles({
  product,
  loading,
  purchases,
  isHistoryLoading,
  onExpandDetails,
  onExpandPurchaseHistory,
  onSeeAllFromCategory,
}: Props) {
  const { category, coreIngredient, ingredients } = product;
  const description = descriptionOf(product);
  const parentName = category?.parent?.name;
  const history = purchases?.slice(0, MOST_IN_HISTORY) ?? [];

  const renderDetails = () => (
    <View style={styles.details}>
      {!!parentName && (
        <Text style={styles.path}>
          {`${parentName} / `}
          <Text accessibilityRole="link" onPress={onSeeAllFromCategory} style={styles.category}>
            {category?.name}
          </Text>
          {!!coreIngredient && ` / ${capitalizeEveryWordInString(coreIngredient.name)}`}
        </Text>
      )}
      {!!description && (
        <SimpleHtml
          html={`${description}</br> </br> <b>Ingredients</b></br>${ingredients ?? ''}`}
          style={styles.description}
        />
      )}
    </View>
  );

  return (
    <View style={styles.sections}>
      {loading ? (
        <SectionPlaceholder />
      ) : (
        !!(parentName || description) && (
          <CollapsibleContent
            onExpand={onExpandDetails}
            renderContent={renderDetails}
            renderIcon={renderArrow}
            style={styles.section}
            title="Details"
            titleStyle={styles.title}
          />
        )
      )}
      {isHistoryLoading ? (
        <SectionPlaceholder />
      ) : (
        history.length > 0 && (
          <CollapsibleContent
            badgeCount={history.length}
            onExpand={onExpandPurchaseHistory}
            renderContent={() => <PurchaseHistory purchases={history} />}
            renderIcon={renderArrow}
            style={styles.section}
            title="Purchase History"
            titleStyle={styles.title}
          />
        )
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  sections: { paddingBottom: 6 },
  // Together with the title row's own padding, this aligns the section with the rest of the screen.
  section: { flexGrow: 0, paddingHorizontal: 5 },
  title: TEXTS.title,
  details: { gap: 12, paddingBottom: 20, paddingHorizontal: 15 },
  path: TEXTS.note,
  category: { color: THEME_GREEN, fontFamily: 'Lato-Bold' },
  description: TEXTS.small,
  placeholder: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginBottom: 7,
    marginTop: 15,
    paddingHorizontal: 20,
  },
  placeholderTitle: { borderRadius: 4, height: 19, width: '50%' },
  placeholderArrow: { borderRadius: 12.5, height: 25, width: 25 },
});
