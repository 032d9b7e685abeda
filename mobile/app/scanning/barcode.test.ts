import { productCode } from './barcode';

test.each([
  ['American', '012345678905', '012345678905'],
  ['American, with a zero before it', '0012345678905', '012345678905'],
  ['European', '4006381333931', '4006381333931'],
  ['short European', '96385074', '96385074'],
  ['short American, by its long form', '04252614', '042100005264'],
  ['with a wrong check digit', '012345678904', undefined],
  ['of a shop’s own', '40112', '40112'],
  ['too short', '4011', undefined],
  ['with a letter', '12345a', undefined],
  ['with a blank', ' 12345', undefined],
])('a code %s', (_, text, code) => {
  expect(productCode(text)).toBe(code);
});
