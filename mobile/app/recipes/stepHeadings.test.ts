import { getStepHeadings } from './stepHeadings';

test.each([
  ['no sections', ['', '', ''], ['3 STEPS', '', '']],
  ['one step', [''], ['1 STEP']],
  ['an end', ['Dough', 'Dough', 'Filling', '', ''], ['DOUGH', '', 'FILLING', 'FINISH WITH', '']],
  ['a beginning', ['', '', 'Dough', '', 'Filling'], ['START WITH', '', 'DOUGH', '', 'FILLING']],
  ['a section again', ['Dough', 'Filling', 'Dough'], ['DOUGH', 'FILLING', 'DOUGH']],
])('headings: %s', (_, sections, headings) => {
  const shown = getStepHeadings(sections.map(section => ({ node: { section } })));
  expect(shown.map(heading => heading ?? '')).toEqual(headings);
});
