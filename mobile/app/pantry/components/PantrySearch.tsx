import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react';
import { Keyboard, StyleSheet, type TextInputInstance, View } from 'react-native';
import { CloseOnBack } from '../../components/common/CloseOnBack';
import { SearchHeader } from '../../components/common/SearchHeader';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';
import { useSearch } from '../useSearch';
import { PurchaseSearchInnerContainer } from './PurchaseSearchInnerContainer';

type Props = {
  /** What the screen shows while nothing is searched for. */
  children: ReactNode;
  /** In place of the search field. */
  header?: ReactNode;
  rightButtons: ReactNode;
  /** Leaves the screen; without it there is a way back only while searching. */
  onBack?: () => void;
  /** Told when the search takes the place of the children, and when it gives it back. */
  onSearching?: (isSearching: boolean) => void;
  ref?: Ref<{ stopSearch: () => void }>;
};

/** A screen of the pantry with a search of the whole pantry at its top. */
export function PantrySearch({ children, header, rightButtons, onBack, onSearching, ref }: Props) {
  const search = useSearch(recordProductSearch);
  const { submitted, isSuggesting } = search;
  const isSearching = isSuggesting || !!submitted;
  const field = useRef<TextInputInstance>(null);
  const tell = useEffectEvent((isNow: boolean) => onSearching?.(isNow));
  useEffect(() => tell(isSearching), [isSearching]);

  const stopSearch = () => {
    if (isSuggesting) Keyboard.dismiss();
    search.clear();
    search.setSuggesting(false);
  };
  useImperativeHandle(ref, () => ({ stopSearch }));

  const resetSearch = () => {
    search.clear();
    search.setSuggesting(true);
    field.current?.focus();
  };

  const renderBody = () => {
    if (isSuggesting) {
      return (
        <RecentSearchesContainer
          fillScreen
          searchTerm={search.typed}
          searchType={PRODUCT_SEARCH}
          submitSearch={search.submit}
        />
      );
    }
    return submitted ? <PurchaseSearchInnerContainer submittedSearchTerm={submitted} /> : children;
  };

  return (
    <View style={styles.screen}>
      {isSearching && <CloseOnBack onBack={stopSearch} />}
      {header || (
        <SearchHeader
          {...search.field}
          back={isSearching || !!onBack}
          isTitled={!isSearching && !!onBack}
          getRef={({ _root }) => {
            field.current = _root;
          }}
          onBack={isSearching ? stopSearch : onBack}
          onResetSearch={resetSearch}
          placeholder="Search your pantry"
          rightButtons={rightButtons}
          style={!isSearching && !onBack && styles.firstScreenHeader}
        />
      )}
      <View style={styles.body}>{renderBody()}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  body: { flex: 1 },
  // In line with the content: no back arrow stands before the field.
  firstScreenHeader: { paddingLeft: 15 },
});
