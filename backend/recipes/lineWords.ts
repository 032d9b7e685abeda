// Words that cooks use to describe a food, in the form of alternatives for regular expressions.

const alternatives = (words: string) => words.trim().split(/\s+/).join('|');

/** How a food is prepared before it is used, such as "chopped". */
export const DONE = alternatives(`
  beaten broken bruised butterflied chilled chopped cooled cored crumbled crushed cubed cut defrosted deseeded
  deveined diced divided drained flaked grated halved hulled husked juiced julienned mashed melted minced packed
  peeled picked pitted pounded pulled quartered rinsed scrubbed seeded separated shelled shredded sifted sliced
  slivered smashed snipped softened squeezed stemmed strained thawed toasted torn trimmed undrained warmed washed whisked
  zested
`);

/** Words that describe the preparation, such as "finely". */
export const HOW = alternatives(`
  coarse coarsely diagonally fine finely firmly freshly gently lightly loosely newly roughly thick thickly thin
  thinly tightly very well
`);

/** Words that can follow the preparation: "cut into pieces", "sliced thin". */
export const FURTHER = alternatives(`
  about and as at crosswise fine finely for from if in into lengthwise on or over small thin thinly to twice until up very
  well with
`);
