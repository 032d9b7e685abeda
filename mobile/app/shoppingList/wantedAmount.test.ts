import { GROUPS_OF_AISLE } from 'backend/schema/shelves';
import { getPieces, getWantedAmount, type Wish } from './wantedAmount';

const UNIT_TYPES: Record<string, string> = { cup: 'VOLUME', tablespoon: 'VOLUME', pound: 'MASS' };

const inFoodsAisle = '7';
const inCannedAisle = String(7 + GROUPS_OF_AISLE);

type Row = [quantity: number, unit: string | null, grams: number];

test.each<[string, number, Row[], string, string | undefined, string?]>([
  [
    'lemons and a spoon of juice',
    90,
    [
      [2, null, 180],
      [1, 'tablespoon', 13],
    ],
    '3',
    '3',
  ],
  [
    'lemons and half a spoon',
    90,
    [
      [2, null, 180],
      [0.5, 'tablespoon', 7],
    ],
    '2',
    '2',
  ],
  [
    'parts of onions',
    150,
    [
      [0.5, null, 75],
      [0.75, null, 113],
    ],
    '2',
    '2',
  ],
  [
    'lettuce by the handful',
    400,
    [
      [4, 'handful', 80],
      [2, 'handful', 40],
    ],
    '1',
    '1',
  ],
  [
    'lettuce by the handful and leaf',
    400,
    [
      [4, 'handful', 80],
      [8, null, 80],
    ],
    '1',
    '1',
  ],
  [
    'a head of it, and leaves',
    400,
    [
      [1, 'head', 360],
      [8, null, 80],
    ],
    '1 head + 1 more',
    '1 head + 1 more',
  ],
  [
    'two leaves for each of two',
    400,
    [
      [2, null, 20],
      [2, null, 20],
    ],
    '1',
    '1',
  ],
  [
    'cloves of garlic',
    45,
    [
      [3, 'clove', 12],
      [4, 'clove', 16],
    ],
    '7 cloves',
    '7 cloves',
  ],
  [
    'tomatoes that are mostly weighed',
    123,
    [
      [2, 'pound', 907],
      [1, null, 123],
    ],
    '2 1/3 pounds',
    undefined,
  ],
  [
    'canned corn',
    100,
    [
      [1, 'cup', 150],
      [2, 'cup', 300],
    ],
    '1 pound',
    undefined,
    inCannedAisle,
  ],
])('%s', (_, gramsOfPiece, rows, amount, pieces, groupId = inFoodsAisle) => {
  const wishes = rows.map(
    ([quantity, unit, quantityInGramsOrMl]): Wish => ({
      quantity,
      quantityInGramsOrMl,
      unit: unit ? { name: unit, pluralName: `${unit}s`, unitType: UNIT_TYPES[unit] } : null,
      group: { id: groupId },
      coreIngredient: { gramsOfPiece, defaultUnit: { name: 'gram', unitType: 'MASS' } },
    }),
  );
  expect(getWantedAmount(wishes)).toBe(amount);
  expect(getPieces(wishes)).toBe(pieces);
});
