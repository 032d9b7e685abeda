import { StyleSheet, View } from 'react-native';
import { ARTICLES_BY_ATTRIBUTE_QUERY } from '../../articles/catalog/articlesCatalog';
import { ArticleList } from '../../articles/components/ArticleList';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { usePages } from '../../core/graphql/usePages';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** Shows all articles with the same attribute. */
export default function RecipeAttributeContainer({
  route,
}: ScreenProps<'RecipeAttributeContainer'>) {
  const name = route.params?.name ?? '';
  const articles = usePages(ARTICLES_BY_ATTRIBUTE_QUERY, { name });
  return (
    <View style={styles.screen}>
      <SimpleHeader title={name} />
      <ArticleList articles={articles} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
