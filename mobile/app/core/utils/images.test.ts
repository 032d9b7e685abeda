import { settings } from '../../platform/settings/settings';
import {
  getImage,
  getProductImages,
  getRecipeImages,
  largePicture,
  showProductUploadButton,
} from './images';

const MISSING = `${settings.bucketUrl}assets/missing_icon_small.png`;
const ELSEWHERE = 'https://pictures.example/milk.png';

test.each([
  [null, MISSING],
  ['milk.png', `${settings.bucketUrl}milk.png`],
  [ELSEWHERE, ELSEWHERE],
])('the picture %s', (path, address) => {
  expect(getImage(path)).toBe(address);
});

test('only the drawings that come with the application have a larger size', () => {
  const addresses = ['foods/milk.webp', 'recipes/pizza.webp', 'emoji/1f34e.webp', 'files/foods'];
  expect(addresses.map(getImage).map(largePicture)).toEqual(
    ['foods/large/milk.webp', 'recipes/large/pizza.webp', ...addresses.slice(2)].map(getImage),
  );
});

const side = { id: '1', imageFile: 'side.png' };

test.each([
  ['no product', null, []],
  ['no picture at all', {}, [MISSING]],
  [
    'a main picture and one more',
    { imageFile: 'a.png', productImages: [side] },
    ['a.png', 'side.png'],
  ],
  [
    'a main picture that is among the others',
    { imageFile: 'side.png', productImages: [side] },
    ['side.png'],
  ],
  ['a placeholder', { largeImageFile: 'placeholder.png', productImages: [side] }, ['side.png']],
])('a product gallery with %s', (_, product, addresses) => {
  expect(getProductImages(product).map(image => image.sourceUrl)).toEqual(addresses.map(getImage));
});

test.each([
  ['a main picture', 'soup.png', ['soup.png', ELSEWHERE]],
  ['a placeholder', 'placeholder/soup.png', [ELSEWHERE]],
  ['none', null, [ELSEWHERE]],
])('a recipe gallery with %s', (_, imageFile, addresses) => {
  const recipeimageSet = { edges: [{ node: { id: '1', sourceUrl: ELSEWHERE } }] };
  const gallery = getRecipeImages({ imageFile, recipeimageSet });
  expect(gallery.map(({ node }) => node.sourceUrl)).toEqual(addresses.map(getImage));
});

test.each([
  [null, MISSING, false],
  [{ default: true }, MISSING, false],
  [{}, '', true],
  [{}, MISSING, true],
  [{}, ELSEWHERE, false],
])('the photo button for %p with the picture %s: %p', (product, address, isShown) => {
  expect(showProductUploadButton(product, address)).toBe(isShown);
});
