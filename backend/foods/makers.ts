// Makers whose names contain a food: cheddar by Cracker Barrel isn't a cracker.
const MAKERS = `
  apple & eve, bear creek, bird's eye, birds eye, blue diamond, bumble bee, butterball, chicken of the sea, 
  cracker barrel, dairy farmers, earthbound farm, green giant, hidden valley, honey maid, king arthur, land o lakes,
  lemon perfect, maple grove farms, maple leaf, milk makers, natures own, newman's own, ocean spray,
  olive garden, orange grove, orchard valley, pepperidge farm, rose's, smart chicken, sugar foods,
  sweet baby ray's, vita coco
`;

const written = MAKERS.split(',')
  .map(name => name.trim().replace("'", "['’]?"))
  .join('|');

export const withoutMakers = (title: string) =>
  title.replace(new RegExp(`\\b(${written})\\b`, 'gi'), ' ');
