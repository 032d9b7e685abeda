import { RVLinearLayoutManagerImpl as Rows } from './placeRows';

test('when the rows above are estimated anew, those below move along', () => {
  const rows = new Rows({
    windowSize: { width: 375, height: 600 },
    maxColumns: 1,
    horizontal: false,
    optimizeItemArrangement: true,
    overrideItemLayout: () => {},
    getItemType: () => 'row',
  });
  const measured = [4, 5].map(index => ({ index, dimensions: { width: 375, height: 40 } }));
  rows.modifyLayout([], 8);
  rows.modifyLayout(measured, 8);
  rows.recomputeLayouts(0, 4);
  const { y, height } = rows.getLayout(4);
  expect(rows.getLayout(5).y).toBe(y + height);
});
