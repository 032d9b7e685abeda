import type { ReactElement } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { Badge } from '../../components/pictures/Badge';
import { Explanation } from '../../components/sheets/Explanation';
import { TryAgain } from '../../components/waiting/TryAgain';
import { whyUnread } from '../../core/toast/failures';
import { pluralize } from '../../core/utils/units';
import { usePurchaseSearch } from '../../pantry/catalog/usePurchases';
import type { MatchedPurchase } from '../recipeLine';
import { MatchesHeading, PantryMatchRows } from './PantryMatchRows';

const MOST_RESULTS = 50;
const PLACEHOLDERS = [1, 2, 3, 4];

type NothingFoundProps = { term: string; onReset: () => void };

const NothingFound = ({ term, onReset }: NothingFoundProps) => (
  <View style={styles.nothing}>
    <View>
      <Image source={require('../../../assets/icons/products/pantry-thin.png')} />
      <Badge number="0" secondary style={styles.badge} />
    </View>
    <Explanation style={styles.explanation}>
      {`There aren’t any items matching "${term}" in your Pantry.`}
    </Explanation>
    <ThemeButtonOutline onPress={onReset} text="Reset Search" />
  </View>
);

type Props = NothingFoundProps & {
  /** The purchase that is already used; it is left out of the results. */
  purchase?: MatchedPurchase;
  header?: ReactElement;
  onSwap: (purchase: MatchedPurchase) => void;
};

/** Shows all purchases that a search finds, whether or not they match the ingredient. */
export function PantrySearchResults({ term, onReset, purchase, header, onSwap }: Props) {
  const { data, error, refetch } = usePurchaseSearch(term, MOST_RESULTS);
  const found = data?.edges
    .slice(0, MOST_RESULTS)
    .map(({ node }) => node)
    .filter(({ product }) => product?.id !== purchase?.product?.id);
  if (error && !found) {
    const tryAgain = <TryAgain onPress={refetch} reason={whyUnread(error)} />;
    return <PantryMatchRows empty={tryAgain} header={header} onSwap={onSwap} rows={[]} />;
  }
  return (
    <PantryMatchRows
      empty={<NothingFound onReset={onReset} term={term} />}
      footer={
        found?.length ? (
          <Explanation style={styles.explanation}>
            {data?.pageInfo.hasNextPage || Number(data?.edges.length) > MOST_RESULTS
              ? `These are the first ${MOST_RESULTS} items matching "${term}"`
              : `These are all the items matching "${term}"`}
          </Explanation>
        ) : undefined
      }
      header={
        <>
          {header}
          <MatchesHeading
            text={found ? pluralize(found.length, 'RESULT', true) : 'SEARCH RESULTS'}
          />
        </>
      }
      onSwap={onSwap}
      refetch={refetch}
      rows={found ?? PLACEHOLDERS}
    />
  );
}

const styles = StyleSheet.create({
  nothing: { alignItems: 'center', paddingTop: 24 },
  badge: { right: -8, top: -4 },
  explanation: { alignSelf: 'center', padding: 20 },
});
