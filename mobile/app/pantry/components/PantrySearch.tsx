import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react';
import { Keyboard, StyleSheet, type TextInputInstance, View } from 'react-native';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { CloseOnBack } from '../../components/sheets/CloseOnBack';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { PRODUCT_SEARCH, recordProductSearch } from '../recordProductSearch';
import { useSearch } from '../useSearch';
import { PurchaseSearchInnerContainer } from './PurchaseSearchInnerContainer';

type Props = {
  /** Shown while the user isn't searching. */
  children: ReactNode;
  /** Replaces the search field. */
  header?: ReactNode;
  rightButtons: ReactNode;
  /** Leaves the screen. Without it, the back button only ends a search. */
  onBack?: () => void;
  /** Called when a search replaces the children, and when it ends. */
  onSearching?: (isSearching: boolean) => void;
  ref?: Ref<{ stopSearch: () => void }>;
};

/** A pantry screen with a search field at the top, which searches the whole pantry. */
export function PantrySearch({ children, header, rightButtons, onBack, onSearching, ref }: Props) {
  const search = useSearch(recordProductSearch);
  const { submitted, isSuggesting } = search;
  const isSearching = isSuggesting || !!submitted;
  const field = useRef<TextInputInstance>(null);
  const notify = useEffectEvent((isNow: boolean) => onSearching?.(isNow));
  useEffect(() => notify(isSearching), [isSearching]);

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
  // Aligned with the content, because there is no back arrow before the field.
  firstScreenHeader: { paddingLeft: 15 },
});
