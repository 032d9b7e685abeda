import { StyleSheet, Text } from 'react-native';
import { ArticleSearchResultContainer } from '../../articles/components/ArticleSearchResultContainer';
import { BrowseRecipes } from '../../articles/components/BrowseRecipes';
import { TEXTS } from '../../core/theme/texts';

/** Things to read: by theme, or what a search finds. */
export function ArticlesTab({ search }: { search: string }) {
  if (!search) return <BrowseRecipes />;
  return (
    <ArticleSearchResultContainer
      emptyList={<Text style={styles.nothing}>{`No article matches "${search}".`}</Text>}
      key={search}
      submittedSearchTerm={search}
    />
  );
}

const styles = StyleSheet.create({
  nothing: { ...TEXTS.note, padding: 40, textAlign: 'center' },
});
