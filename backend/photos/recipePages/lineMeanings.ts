import { textSimilarity, wordMeantBy } from '../letters/textSimilarity.ts';
import type { Line } from './printedLines.ts';
import { withoutNumber } from './stepNumbers.ts';

// What a single line on the page of a cookbook tells of itself: "Method", "2 eggs",
// "Fry them in butter."

/** Pictures are read as single letters. */
export const hasWord = ({ text }: Line) => /\p{L}{3}/u.test(text);

/** "START THE BASE" */
export const isInCapitals = ({ text }: Pick<Line, 'text'>) =>
  /\p{Lu}{3}/u.test(text) && !/\p{Ll}/u.test(text);

/** Websites print "Ingredients  SCALE 1x 2x 3x". */
const INGREDIENTS =
  /^\W*(\d+ )?(ingredients?|(shopping|grocery) list|(here['’]s )?(what )?you( will|['’]ll)? need)\W*(scale\W*)?(\d( ?x)?\W*)*$/i;
const STEPS =
  /^\W*((cooking |baking )?(directions?|instructions?)|(cooking )?method|procedure|preparation|(\d+ )?(method )?steps|what (to|you) do|how to (make|cook|prepare)( it)?)\W*$/i;
const WORDS_OF_HEADINGS = ['ingredients', 'directions', 'instructions', 'preparation', 'method'];
const MOST_WORDS_OF_HEADING = 2;
const HEADINGS = ['what you need', 'you will need', "you'll need", 'what to do', 'what you do'];

/**
 * Corrects a heading in which a letter was misread: "lngredients", "Cooking Instructlons", "Whot you
 * need:".
 */
function headingIn({ text }: Pick<Line, 'text'>) {
  const words = text.split(' ');
  const whole = HEADINGS.find(
    heading => words.length === heading.split(' ').length && textSimilarity(text, heading) > 0.88,
  );
  if (whole) return whole;
  return words.length > MOST_WORDS_OF_HEADING
    ? text
    : words.map(word => wordMeantBy(word.toLowerCase(), WORDS_OF_HEADINGS) ?? word).join(' ');
}

export const isIngredientsHeading = (line: Pick<Line, 'text'>) => INGREDIENTS.test(headingIn(line));
/** But not the end of "this is the creaming / method." */
export const isStepsHeading = (line: Pick<Line, 'text'>) =>
  STEPS.test(headingIn(line)) && !/^\p{Ll}.*\.$/u.test(line.text);
export const isHeading = (line: Line) => isIngredientsHeading(line) || isStepsHeading(line);

/** What cooks do. */
const VERBS =
  'add|adjust|(air|deep|dry|pan|stir)[ -](fry|shake)|allow|arrange|assemble|bake|baste|beat|begin|blanch|blend|blitz|boil|break|bring|broil|brush|caramelize|carefully|carve|check|chill|chop|coat|combine|continue|cook|cool|cover|crack|crumble|crush|cut|decorate|defrost|deglaze|dice|dip|discard|dissolve|divide|dollop|dot|drain|dredge|drizzle|drop|dust|enjoy|fill|finish|flatten|flip|fluff|fold|form|freeze|fry|garnish|gather|gently|get|grab|gradually|grate|grease|grill|grind|halve|heat|immediately|increase|invert|knead|ladle|lay|layer|load|leave|let|lift|line|lower|make|marinate|mash|massage|measure|melt|microwave|mince|mix|muddle|nestle|pat|peel|pierce|pipe|place|poach|position|pour|pre-?heat|prepare|press|prick|process|pulse|punch|purée|puree|push|put|reduce|refrigerate|reheat|rehydrate|remove|repeat|reserve|rest|return|rinse|roast|roll|rub|saute|sauté|scald|scatter|scoop|scrape|scrub|seal|sear|season|separate|serve|set|shake|shape|shred|sieve|sift|simmer|skewer|skim|slide|slowly|smash|soak|soften|spoon|spray|spread|sprinkle|squeeze|start|steam|steep|stir|strain|stretch|stuff|sweat|swirl|take|taste|tear|thaw|thread|throw|tie|tip|top|toss|transfer|trim|tuck|turn|uncover|unmold|unroll|unwrap|use|warm|wash|whip|whisk|whiz|whizz|wilt|wipe|work|wrap';
/**
 * What is done with these foods, or how they are sold: "Cream butter and sugar", but "cream cheese",
 * and "Slice tomatoes", but "slice bread"
 */
const VERBS_LIKE_FOOD =
  '(brown|butter|cream|flour|oil|salt|slice|toast)(?= (an?|the|together|your) )|brown(?= (beef|ground|hamburger|meat|sausage)\\b)|cream(?= (butter|margarine|shortening|sugar)\\b)|slice(?= (\\w+ )?\\w{2,}[^s\\W]s\\b)';
/** "Fry", "FRY", "Meanwhile, fry", "In a pan, fry" */
const BEGINNING_OF_STEP = new RegExp(
  `^(${VERBS}|${VERBS_LIKE_FOOD}|meanwhile|once|when|while|after|as soon as|if|working|in (a|an|the|another)|using|next|now|then|finally)\\b(?! of\\b)`,
  'i',
);
const COOKING = new RegExp(
  `\\b(${VERBS}|${VERBS_LIKE_FOOD}|brown|slice|toast|until|minutes?|mins?|hours?|oven|pan|bowl|pot|skillet|°)\\b`,
  'gi',
);

/** Returns how many words about cooking a line contains. */
export const cookingWordsIn = ({ text }: Pick<Line, 'text'>) => text.match(COOKING)?.length ?? 0;

export const beginsWithInstruction = ({ text }: Pick<Line, 'text'>) =>
  BEGINNING_OF_STEP.test(withoutNumber(text));

/** "1 egg", "a pinch of salt", and "tbsp flour", whose number wasn't read. */
const AMOUNT =
  /^\W{0,2}(\d|(tbsp|tsp|teaspoons?|tablespoons?|cups?|cloves?) |[½¼¾⅓⅔⅛]|[Il] (?=\p{Ll})|((an?|one|two|three|half|some|few|(small |large |good )?(handful|pinch|bunch|knob|splash|dash|drizzle)|(finely |freshly |grated |squeezed )*(zest|juice)) ))/iu;

/** "ljalapeno" was "1 jalapeño", and "legg" was "1 egg". No word begins like this. */
export const beginsWithMisreadOne = ({ text }: Pick<Line, 'text'>) =>
  /^l([b-df-hj-np-tv-z]\p{Ll}|eggs?\b)/u.test(text);

const DURATION = /(?<!\p{L})(min(ute)?s?|hours?|servings?|k?cal)\b/iu;

/** "Oil -- 2 tablespoons", "Ginger - diced 1.5 tablespoons" */
const AMOUNT_BEHIND = /^\p{L}[^.!?]* (--?|[–—]) (\p{Ll}+ )?(\d|[½¼¾⅓⅔⅛]|to taste)/u;

/**
 * "1 minute more", "350°F" and "9 x 13-inch pan" continue a step, "1/8 inch thick" an ingredient, but
 * "2 x 400g tins tomatoes" are one.
 */
const MEASURE =
  /^[\d./ ]+ ?(°|º|degrees\b|[x×] ?\d+(?![\d.]*[ -]?(k?g|m?l|oz|ounces?|grams?|lbs?)\b))|^[\d½¼¾/]+( ?(-|–|to) ?\d+)?[ -](more )?((min(ute)?s?|hours?|seconds?)\b|inch(es)? (thick|long|wide|pieces|cubes|slices|strips|chunks|rounds)\b)/i;

/** "A favourite that is ready in no time." */
const STORY = /^(an?|one|two|three|some|few)\b.*\b(is|are|was|were|that|which)\b/i;

export const beginsWithAmount = ({ text }: Line) =>
  (AMOUNT.test(text) && !MEASURE.test(text) && !STORY.test(text)) ||
  beginsWithMisreadOne({ text }) ||
  (AMOUNT_BEHIND.test(text) && !DURATION.test(text));

/**
 * Parts "Serves 4: 1 lb pasta · 2 avocados · 1 lemon" or "2 eggs, 1 cup milk, 3 cups flour, 1 tsp
 * salt".
 */
export function ingredientsInList(line: string) {
  const text = line.replace(/^\p{L}[\p{L} ]*\d*:\s/u, '');
  const isAmount = (part: string) => AMOUNT.test(part);
  const marked = text.split(/\s?[·•]\s?|\s[|*]\s|[;:]\s/);
  if (marked.filter(isAmount).length > 1 && !DURATION.test(text)) return marked;
  const listed = text.split(/(?<!\d),\s?(?=[\d½¼¾])(?![^(]*\))/);
  return listed.length > 2 && listed.every(isAmount) ? listed : [line];
}
export const isList = ({ text }: Line) => ingredientsInList(text).length > 1;

/** "Filling" */
const PART =
  /^(the )?(pastry|dough|batter|crust|base|fillings?|toppings?|sauce|dressing|marinade|glaze|icing|frosting|garnish)$/i;
export const isNameOfPart = ({ text }: Line) => PART.test(text);

const MINUTES = '(min(ute)?s?|hours?|hrs?)\\b';
const NUMBER = '(about |approximately )?(\\d|(one|two|three|four|six|a) (?!\\w+ly\\b))';
const FACTS = new RegExp(
  [
    `^(\\w )?\\W*(serves|feeds|servings|makes|yields?):? ${NUMBER}`,
    '^(\\w )?\\W*for \\d+ (people|persons|servings)',
    '^\\W*(prep|cook|total|ready)\\w*( time| in|:)+ \\d',
    // "0:15 Prep | 0:30 Cook", "Time: 1 hour"
    '^\\W*(\\d+:\\d\\d (prep|cook)|time: )',
    // "Cook 10 minutes until golden." is a step, and "prepared 1 day in advance" is a part of one.
    `^\\W*(prep|cook|total|ready) \\d[\\d ½¼¾-]*${MINUTES}(?! \\p{L}{3})`,
    '^\\W*difficulty',
    '^\\d+( ?(-|–|to) ?\\d+)? (portions|servings|people|persons?)\\b',
    // "4 slices bread" is an ingredient.
    '^\\d+ (pieces|slices)\\W*$',
    `^\\d+ ${MINUTES}( \\||$)`,
    // "10 INGREDIENTS OR LESS"
    '^\\W*\\d+ ?(minutes|ingredients|bowl|pot) ?or ?(less|bowl|pot)\\b',
    '^calories\\W*\\d',
    // "4.6 from 128 votes"
    '\\b\\d+ (votes|ratings|reviews)\\b',
    '^(recipe (courtesy|by)|adapted from) ',
  ].join('|'),
  'iu',
);
export const isFact = (line: Line) => FACTS.test(line.text) && !isList(line);
