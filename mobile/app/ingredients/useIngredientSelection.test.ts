import { act, renderHook } from '@testing-library/react-native';
import type { IngredientSection, SortedIngredients } from './sortIngredients';
import { useIngredientSelection } from './useIngredientSelection';

const section = (type: IngredientSection['type'], ...ids: string[]) =>
  ({
    type,
    lines: ids.map(id => ({ node: { id } })),
    products: [],
  }) as unknown as IngredientSection;

test('the user’s choice is kept when the pantry and the carts have been loaded', async () => {
  const early = { sections: [section('MISSING', 'cod', 'milk', 'rice')], inCart: [] as string[] };
  const { result, rerender } = await renderHook(
    ({ sections, inCart }: typeof early) =>
      useIngredientSelection(sections, {
        cartRecipeIngredientIds: new Set(inCart),
      } as unknown as SortedIngredients),
    { initialProps: early },
  );
  await act(async () => result.current.select(early.sections[0]));
  const milkIsThere = section('AVAILABLE', 'milk');
  await rerender({ sections: [section('MISSING', 'cod'), milkIsThere], inCart: ['rice'] });
  // The pantry has milk, so it isn't selected: buying more is the user's decision.
  expect([...result.current.selectedRecipeIngredientIds].sort()).toEqual(['cod', 'rice']);

  await act(async () => result.current.toggleLine('milk'));
  await rerender({ sections: [milkIsThere], inCart: ['rice', 'cod'] });
  expect([...result.current.selectedRecipeIngredientIds].sort()).toEqual(['cod', 'milk', 'rice']);
});

test('a planned product that a housemate has taken out of the plan is no longer selected', async () => {
  const planned = (...ids: string[]) => [
    { ...section('MISSING', 'cod'), products: ids.map(id => ({ id })) } as IngredientSection,
  ];
  const { result, rerender } = await renderHook(
    (sections: IngredientSection[]) =>
      useIngredientSelection(sections, { cartRecipeIngredientIds: new Set() } as never),
    { initialProps: planned('bread', 'beer') },
  );
  await act(async () => result.current.select(planned('bread', 'beer')[0]));
  await rerender(planned('bread'));
  expect([...result.current.selectedProductIds]).toEqual(['bread']);
});
