import {
  getProductFormattedQuantity,
  getProductQuantity,
  getProductQuantityType,
} from './productSize';

const gram = { name: 'gram', unitType: 'MASS' };
const milliliter = { name: 'milliliter', unitType: 'VOLUME' };

test.each([
  [{ quantityInGramsOrMl: 340, defaultUnit: gram }, '12 oz', ' - 1.5 lbs', 'g'],
  [{ quantityInGramsOrMl: 355, defaultUnit: milliliter }, '12.0 fl oz', ' - 24.0 fl oz', 'ml'],
  [{ quantityInGramsOrMl: 340, defaultUnit: null }, '12 oz', ' - 1.5 lbs', 'g'],
  [{ quantityInGramsOrMl: 340, defaultUnit: { name: 'can' } }, '', '', 'ml'],
  [{ quantityInGramsOrMl: 0, defaultUnit: gram }, '', '', 'g'],
])('the package size of %j', (product, size, sizeOfTwo, type) => {
  expect(getProductQuantity(product)).toBe(size);
  expect(getProductFormattedQuantity({ node: { product } }, 2)).toBe(sizeOfTwo);
  expect(getProductQuantityType(product)).toBe(type);
});
