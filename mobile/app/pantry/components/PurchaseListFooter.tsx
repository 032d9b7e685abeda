import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { Loading } from '../../components/waiting/Loading';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';

/**
 * Shown below the results of a pantry search. It offers to add the searched product to the pantry.
 */
export const AddSearchedProduct = ({ searchTerm }: { searchTerm?: string }) =>
  searchTerm ? (
    <TouchableOpacity
      accessibilityRole="link"
      onPress={() => NavigationService.navigate('AddNewProductsContainer', { searchTerm })}
      style={styles.link}
    >
      <Text style={styles.text}>Add "{searchTerm}" to your Pantry</Text>
    </TouchableOpacity>
  ) : null;

type PageInfo = { hasNextPage: boolean };

/** The end of a list that is read page by page. `children` appear after the last page. */
export const ListEnd = ({ pageInfo, children }: { pageInfo: PageInfo; children: ReactNode }) =>
  pageInfo.hasNextPage ? <Loading style={styles.loading} /> : children;

type FooterProps = {
  pageInfo: PageInfo;
  /** The list shows used-up purchases. */
  historyFilter?: boolean;
};

export const PurchaseListFooter = ({ pageInfo, historyFilter }: FooterProps) => (
  <ListEnd pageInfo={pageInfo}>
    <Text style={styles.end}>
      {historyFilter ? '  ' : 'These are all the products matching your query.'}
    </Text>
  </ListEnd>
);

const styles = StyleSheet.create({
  link: {
    // The screen's add button would cover the end of the text.
    marginBottom: 60,
    paddingHorizontal: 20,
    paddingVertical: 25,
  },
  text: { ...TEXTS.command, textAlign: 'center' },
  loading: { height: 80 },
  end: { ...TEXTS.note, paddingHorizontal: 20, paddingVertical: 30, textAlign: 'center' },
});
