import * as kit from '.';

test('every piece of the kit can be loaded in a unit test', () => {
  expect(kit).toHaveProperty('WebView');
});
