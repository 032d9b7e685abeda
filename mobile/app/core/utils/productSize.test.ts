import {
  getProductFormattedQuantity,
  getProductQuantity,
  getProductQuantityType,
} from './productSize';

const gram = { name: 'gram', unitType: 'MASS' };
const milliliter = { name: 'milliliter', unitType: 'VOLUME' };

test.each([
  [{ quantityInGramsOrMl: 340, defaultUnit: gram }, '12_oz', ' - 1.5_lbs', 'g'],
  [{ quantityInGramsOrMl: 355, defaultUnit: milliliter }, '12.0_fl_oz', ' - 24.0_fl_oz', 'ml'],
  [{ quantityInGramsOrMl: 340, defaultUnit: null }, '12_oz', ' - 1.5_lbs', 'g'],
  [{ quantityInGramsOrMl: 340, defaultUnit: { name: 'can' } }, '', '', 'ml'],
  [{ quantityInGramsOrMl: 0, defaultUnit: gram }, '', '', 'g'],
])('the package size of %j', (product, size, sizeOfTwo, type) => {
  // Lines don't break between a number and its unit.
  const sizes = [
    getProductQuantity(product),
    getProductFormattedQuantity({ node: { product } }, 2),
  ];
  expect(sizes.map(text => text.replaceAll('\u00a0', '_'))).toEqual([size, sizeOfTwo]);
  expect(getProductQuantityType(product)).toBe(type);
});
