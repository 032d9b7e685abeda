import { wordsOf } from './words.ts';

// Words that describe the amount, the size or the preparation of a food. It is the same food with
// or without them. A word that makes it a different food ("powder", "bread", "soup") must not be
// added here.

/**
 * These are amounts only in front of a food. Behind it they make it a different thing: "lemon
 * drops", "cinnamon rolls".
 */
const AMOUNTS_IN_FRONT = `
  drop bar roll loaf cup glug dash tray pot link round square bowl pinch ear splash block dollop
`;

/** These are amounts in front of a food and behind it: "2 cloves garlic", "garlic cloves". */
const AMOUNTS = `
  tablespoon tbsp tbs tbl teaspoon tsp ounce oz fluid fl pound lb gram gr g kilogram kg kilo mg milliliter
  millilitre ml liter litre l cl dl quart qt pint pt gallon gal inch cm mm c t x ea each can tin jar bottle
  box bag carton container package packet pack pkg pkt pouch sachet tub tube bunch bundle handful head clove
  stalk stick rib sprig branch bulb knob piece drizzle sprinkling scoop slice strip cube chunk wedge sheet
  fillet filet rasher dozen half quarter third whole double one two three four five six seven eight nine ten
  twelve a an the few couple several some about approximately approx around roughly scant heaping heaped
  level generous rounded more less extra additional plus another total amount portion serving size weight
  weighing worth measure count ct pk doz punnet clamshell spoonful cupful
  jug brick canister shaker multipack minimum pc pcs minis steamable resealable snack smooth spreadable twist medley
`;

/** Includes what shops praise in their titles: "Organic Grade A Large Eggs Cage Free Omega 3". */
const SIZES_AND_KINDS = `
  small medium large big little tiny jumbo giant mini thick thin long short wide fat regular standard
  average sized good quality best high low top choice fine coarse rough red green yellow white black brown
  purple orange golden gold dark light pink blue pale fresh frozen ripe unripe overripe raw young old new
  baby mature tender firm soft crisp crunchy tart sour sweet mild hot spicy strong dry wet moist plain
  natural pure real organic local seasonal homemade store bought purchased prepared ready made favorite
  favourite your my own preferred any other such all free range cage pasture raised grass fed farm wild
  caught farmed reduced nonfat lowfat lean sodium unsalted salted unsweetened sweetened seasoned unseasoned
  flavorful virgin original classic traditional style type variety kind assorted mixed premium select
  gourmet authentic imported domestic italian french spanish greek mexican english irish american canadian
  german thai chinese japanese indian asian european californian vietnamese korean mediterranean tuscan sicilian swedish idaho hawaiian
  fashion fashioned milkfat omega no grade blend deli family value gluten dairy lactose cholesterol
  gmo caffeine vegan vegetarian grain instant quick cooking active creamy chunky crunchy liquid squeeze tray non moisture skim stone personal ring grind ultra twin og purpose squeezy minute log wheel crumbles shreds combo pasteurized perfectly ear round
`;

const PREPARATIONS = `
  chopped diced minced sliced grated shredded crumbled crushed ground mashed pureed peeled unpeeled cored
  pitted seeded deseeded unseeded seedless trimmed cut torn halved quartered cubed julienned shaved slivered
  flaked cleaned washed rinsed drained undrained dried soaked thawed defrosted softened melted chilled
  cooled warmed heated beaten whisked sifted packed unpacked loosely tightly lightly firmly finely coarsely
  thinly thickly freshly very well just slightly diagonally lengthwise crosswise evenly cooked uncooked
  precooked parboiled boiled hard blanched steamed roasted toasted untoasted fried grilled baked smoked
  cured pickled marinated brined stuffed bruised cracked split scored scrubbed shelled unshelled shucked
  hulled husked stemmed destemmed boned deboned boneless skinless skinned bone skin butterflied deveined
  devein tail picked plucked separated reserved divided folded rolled flattened pounded pulled juiced zested
  only lg sm med squeezed strained pressed popped unpopped cold cool warm lukewarm tepid boiling room
  temperature iced lump refrigerated canned tinned jarred bottled packaged preserved wrapped unwrapped bulk
  loose optional needed necessary desired required taste garnish garnishing decoration serve dusting
  greasing brushing frying rolling drizzling topping dipping coating kneading spreading use using used
  shaving trimming curl baton offcut joint topped tailed
  removed discarded intact attached left over leftover remaining rest if or as is and then until shape
  shaped thickness length diameter bite matchstick ribbon coin disc dice mince chop grate peel drain rinse
  halve shred crush beat melt soften
`;

/** Parts of a plant or an animal that its name alone also stands for. */
const PARTS = `
  leaf leaves stem end tip floret crown heart root flesh meat body neck kernel cob segment spear flake part
  center centre core pod strand thread groat
`;

const ANYWHERE: ReadonlySet<string> = new Set(
  wordsOf([AMOUNTS, SIZES_AND_KINDS, PREPARATIONS, PARTS].join(' ')),
);
const IN_FRONT: ReadonlySet<string> = new Set(wordsOf(AMOUNTS_IN_FRONT));

/**
 * Recognises verbs by their endings, since there are too many to list: "spiralized", "debearded".
 */
export const isDoneToFood = (word: string) =>
  /^(?!.*(seed|weed|flavou?red|candied|creamed|corned|breaded|battered|crumbed)$)[a-z]{3,}ed$/.test(
    word,
  );

export const HARMLESS_WORDS: readonly string[] = [...ANYWHERE, ...IN_FRONT];

/** Returns whether a word may stand in front of a food's name or behind it. */
export const isHarmless = (word: string) => ANYWHERE.has(word) || isDoneToFood(word);

/** Returns whether a word may stand in front of a food's name. */
export const isHarmlessInFront = (word: string) => isHarmless(word) || IN_FRONT.has(word);
