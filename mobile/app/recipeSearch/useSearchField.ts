import { useRef } from 'react';
import { Keyboard, type TextInputInstance } from 'react-native';
import { useDispatch } from 'react-redux';
import { useCloseOnBack } from '../components/sheets/useCloseOnBack';
import { optimisticAddRecentSearch } from '../core/actions/searchActions';
import { NavigationService } from '../core/navigation/navigationService';
import type { RouteParams } from '../core/navigation/routeParams';
import { useSearch } from '../pantry/useSearch';

/** Like `useSearch`, for recipes. It also handles the text field's focus. */
export function useSearchField(searchType: string, firstTerm?: string) {
  const dispatch = useDispatch();
  const input = useRef<TextInputInstance>(null);
  const search = useSearch(query => {
    dispatch(optimisticAddRecentSearch({ searchType, query }));
  }, firstTerm);
  const { isSuggesting } = search;

  /** Submits the typed text without adding it to the recent searches. */
  const dismiss = () => {
    if (!isSuggesting) return;
    Keyboard.dismiss();
    search.dismiss();
  };
  useCloseOnBack(dismiss, isSuggesting);

  const clear = () => {
    if (isSuggesting) {
      search.setTyped('');
      input.current?.focus();
    } else search.clear();
  };

  return {
    ...search,
    dismiss,
    /** Opens the filters of the recipes that the search finds. */
    openFilters: (params: RouteParams['RecipeFilterContainer']) => {
      dismiss();
      const isSearch = search.typed !== '';
      NavigationService.navigate('RecipeFilterContainer', { ...params, isSearch });
    },
    field: {
      ...search.field,
      getRef: ({ _root }: { _root: TextInputInstance | null }) => {
        input.current = _root;
      },
      onResetSearch: clear,
    },
  };
}
