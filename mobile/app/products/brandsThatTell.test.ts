import { NO_BRAND } from 'backend/schema/words';
import { brandsThatTell } from './brandsThatTell';

test('only products that are called alike are told apart by their brands', () => {
  const products = [
    { id: '1', productName: 'Tomato Soup', brand: NO_BRAND },
    { id: '2', productName: 'Tomato soup', brand: 'Copper Gate' },
    { id: '3', productName: 'Tomato Paste', brand: 'Nonna Pia' },
  ];
  expect([...brandsThatTell(products)]).toEqual([['2', 'Copper Gate']]);
});
