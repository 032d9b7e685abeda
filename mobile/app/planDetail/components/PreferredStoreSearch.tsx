import type { ComponentProps, ReactNode } from 'react';
import { SearchHeader } from '../../components/headers/SearchHeader';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { StoreProductSearch } from '../../storeSearch/components/StoreProductSearch';
import type { useStoreToSearch } from '../useStoreToSearch';

type SearchProps = ComponentProps<typeof StoreProductSearch>;

type Props = Omit<SearchProps, 'cartId' | 'onChooseStore' | 'renderSubheader'> & {
  store: ReturnType<typeof useStoreToSearch>;
  /** Shown in the search field while the user hasn't chosen a store. */
  placeholder: string;
  /** Renders the tabs of the screen, which stay while the store isn't known yet. */
  renderTabs: (isSearching: boolean) => ReactNode;
  /** Shows the store's categories until the user searches. */
  showsCategories?: boolean;
};

export function PreferredStoreSearch({
  store: { storeQuery, chooseStore },
  placeholder,
  renderTabs,
  showsCategories,
  ...search
}: Props) {
  const { data: store } = storeQuery;
  if (!store) {
    return (
      <>
        <SearchHeader back disabled placeholder={placeholder} />
        {renderTabs(false)}
        <WhenKnown query={storeQuery}>{() => null}</WhenKnown>
      </>
    );
  }
  return (
    <StoreProductSearch
      {...search}
      cartId={store.cartId}
      hideLocationOnSearch
      isDefaultStore
      key={store.cartId}
      onChooseStore={chooseStore}
      renderSubheader={renderTabs}
      storeSearchCollectionsStoreId={showsCategories ? store.storeId : undefined}
    />
  );
}
