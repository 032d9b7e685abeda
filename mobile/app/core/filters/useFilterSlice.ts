import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { RootState } from '../store/state';

/** The ways in which a screen can name its filter slice. */
export type FilterSliceSource = {
  route?: { params?: object };
  filterReducerName?: string;
};

function getSliceName({ route, filterReducerName }: FilterSliceSource, fallback: string) {
  const params = route?.params as { filterReducerName?: string } | undefined;
  return params?.filterReducerName || filterReducerName || fallback;
}

/** The action creators of a module, as functions that dispatch; its constants are left out. */
type Dispatching<Catalog> = {
  [Name in keyof Catalog as Catalog[Name] extends (...values: never[]) => unknown
    ? Name
    : never]: Catalog[Name] extends (...values: infer Values) => unknown
    ? (...values: Values) => void
    : never;
};

/**
 * Returns the action creators under their own names. They dispatch to this slice unless the caller
 * passes another.
 */
function useCreatorsOfSlice<Catalog extends object>(catalog: Catalog, slice: string) {
  const dispatch = useDispatch();
  return useMemo(() => {
    const creators = Object.entries(catalog).filter(([, value]) => typeof value === 'function');
    const dispatching = creators.map(([name, creator]) => {
      const send = (...values: unknown[]) => {
        // The slice is always the last argument, so optional arguments that were left out are
        // filled up first.
        const leftOut = Array(Math.max(creator.length - values.length, 0)).fill(undefined);
        dispatch(creator(...values, ...leftOut, slice));
      };
      return [name, send];
    });
    return Object.fromEntries(dispatching) as Dispatching<Catalog>;
  }, [catalog, dispatch, slice]);
}

/**
 * Returns a screen's filters and the functions that change them: those of the slice that the screen
 * names, or of the `main` one.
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

/** A tap on an option selects it, or clears it when it is already selected. */
export const toggle =
  (chosen: readonly string[], add: (value: string) => void, remove: (value: string) => void) =>
  (value: string) =>
    chosen.includes(value) ? remove(value) : add(value);
