import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { RootState } from '../store/state';

/** Where a screen says which filter slice it works on. */
export type FilterSliceSource = {
  route?: { params?: object };
  filterReducerName?: string;
};

function getSliceName({ route, filterReducerName }: FilterSliceSource, fallback: string) {
  const params = route?.params as { filterReducerName?: string } | undefined;
  return params?.filterReducerName || filterReducerName || fallback;
}

/** The creators of a catalog, without the constants beside them, as functions that dispatch. */
type Dispatching<Catalog> = {
  [Name in keyof Catalog as Catalog[Name] extends (...values: never[]) => unknown
    ? Name
    : never]: Catalog[Name] extends (...values: infer Values) => unknown
    ? (...values: Values) => void
    : never;
};

/** The creators under their own names, dispatching to the slice unless the caller names another. */
function useCreatorsOfSlice<Catalog extends object>(catalog: Catalog, slice: string) {
  const dispatch = useDispatch();
  return useMemo(() => {
    const creators = Object.entries(catalog).filter(([, value]) => typeof value === 'function');
    const dispatching = creators.map(([name, creator]) => {
      const send = (...values: unknown[]) => {
        // The slice comes after all of the creator's own arguments, also those left out.
        const leftOut = Array(Math.max(creator.length - values.length, 0)).fill(undefined);
        dispatch(creator(...values, ...leftOut, slice));
      };
      return [name, send];
    });
    return Object.fromEntries(dispatching) as Dispatching<Catalog>;
  }, [catalog, dispatch, slice]);
}

/**
 * The filters that a screen works on, and the creators that change them: of the slice that it names,
 * else of the `main` one.
 */
export function useFilterSlice<
  Catalog extends object,
  Main extends 'recipeFilter' | 'productFilter',
>(source: FilterSliceSource, catalog: Catalog, main: Main) {
  const filterReducerName = getSliceName(source, main);
  const creators = useCreatorsOfSlice(catalog, filterReducerName);
  const filters = useSelector((state: RootState) => state[filterReducerName as Main]);
  return { ...filters, ...creators, filterReducerName };
}

/** What a tap on an option does: it chooses the option, or clears the one that is chosen. */
export const toggle =
  (chosen: readonly string[], add: (value: string) => void, remove: (value: string) => void) =>
  (value: string) =>
    chosen.includes(value) ? remove(value) : add(value);
