import { inSectionOrder } from './inSectionOrder';

const lines = [
  { name: 'flour', section: null },
  { name: 'tomatoes', section: 'Sauce' },
  { name: 'yeast', section: 'Dough' },
  { name: 'basil', section: 'Sauce' },
];

test.each([
  ['of the steps', ['Sauce', null, 'Dough', 'Sauce'], 'tomatoes basil yeast flour'],
  ['of their names, if the steps have none', [null], 'flour yeast tomatoes basil'],
])('the sections of the ingredients come in the order %s', (_, sections, names) => {
  const steps = sections.map(section => ({ section }));
  expect(
    inSectionOrder(lines, steps)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names);
});
