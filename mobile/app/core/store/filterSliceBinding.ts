import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { RootState } from './state';

/** Where a screen says which filter slice it works on. */
export type FilterSliceSource = {
  route?: { params?: object };
  filterReducerName?: string;
};

export function getSliceName({ route, filterReducerName }: FilterSliceSource, fallback: string) {
  const params = route?.params as { filterReducerName?: string } | undefined;
  return params?.filterReducerName || filterReducerName || fallback;
}

type Creator = (...values: never[]) => { type: string };

/** A module of action creators without the constants beside them. */
type CreatorsOf<Catalog> = {
  [Name in keyof Catalog as Catalog[Name] extends Creator ? Name : never]: Catalog[Name];
};

type Bound<Creators> = {
  [Name in keyof Creators]: Creators[Name] extends (...values: infer Values) => unknown
    ? (...values: Values) => void
    : never;
};

/** The creators under their own names, dispatching to the slice unless the caller names another. */
function useCreatorsOfSlice<Catalog extends object>(catalog: Catalog, slice: string) {
  const dispatch = useDispatch();
  return useMemo(() => {
    const creators = Object.entries(catalog).filter(([, value]) => typeof value === 'function');
    const bound = creators.map(([name, creator]) => {
      const send = (...values: unknown[]) => {
        // The slice comes after all of the creator's own arguments, also those left out.
        const given = Array.from(
          { length: Math.max(values.length, creator.length) },
          (_, position) => values[position],
        );
        dispatch(creator(...given, slice));
      };
      return [name, send];
    });
    return Object.fromEntries(bound) as Bound<CreatorsOf<Catalog>>;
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
