import { foodWithName, LONGEST_NAME } from './catalog.ts';
import { wordsOf } from './words.ts';

/** What shops sell besides food. One of these is enough, whatever it smells of. */
const THINGS = `
  soap, shampoo, conditioner, detergent, softener, bleach, cleaner, cleaning, cleanser, cleansing, disinfectant,
  sanitizer, toothpaste, toothbrush, mouthwash, floss, dental, fluoride, whitening, breath strips, deodorant,
  antiperspirant, lotion, moisturizer, moisturizing, sunscreen, sunblock, spf, makeup, mascara, lipstick, lip balm,
  cosmetic, cologne, perfume, aftershave, shaving, shave, razor, hair, skin care, facial, face wash, body wash,
  body butter, body scrub, body oil, hand cream, foot cream, night cream, eye cream, baby oil, baby powder,
  baby wash, essential oil, tea tree, shea, argan, jojoba, castor oil, bath, bath salts, shower,
  deodorizer, air freshener, candle, incense, scent, scented, unscented, fragrance, aromatherapy,
  diaper, wipe, tampon, pad, pantyliner, tissue, towel, napkin, toilet, bathroom, litter,
  foil, parchment, cheesecloth, ziploc, trash, garbage, freezer bag, storage bag, slider bag, reuse bag, reusable bag,
  sandwich bag, sponge, scrub, scrubber, scour, brush, mop, broom, glove, plastic wrap, paper plate, paper cup,
  dog, cat, pet, puppy, kitten, bird seed, bird food, aquarium,
  tablet, capsule, caplet, softgel, vitamin, multivitamin, probiotic, supplement, medicine, medicated, antacid,
  laxative, allergy, relief, ointment, bandage, cough, fever, acid reducer, nasal, ibuprofen, acetaminophen, aspirin,
  melatonin, infection, echinacea, fish oil, cod liver oil, krill oil,
  battery, light bulb, charger, cable, toy, pen, pencil, notebook, magazine, bean bag, greeting card,
  pan, skillet, saucepan, cutter, juice maker, coffee maker, filter, bottle brush, mug, tumbler, thermos,
  hand wash, washing up, epsom, motor oil, engine oil, rice cooker, slow cooker, pasta maker, bread maker, pizza stone,
  wine glass, wire, balloon, gift card, gift bag, gift wrap, potting, plant food, mulch, repellent, insect, mosquito,
  weed killer, cotton swab, cotton ball, cotton round, cotton pad, nail, condom, lubricant, milk thistle, horse chestnut,
  plugins, air wick, glade, febreze, lysol, clorox, windex, swiffer, charmin, pampers, huggies, kleenex, colgate, listerine,
  tylenol, advil, gillette, nivea, persil, dettol, domestos, andrex, fairy liquid, lenor, dawn, tide, bounty towel,
  whiskas, pedigree, temptation, friskies, purina, iams, felix, lighter, coffee table, magnesia, micellar, drawstring,
  polish, timer, frother, opener, grinder, nose, laundry, dishwasher, tea light, water bottle, pie weight, magnesia, wood chip, skewer, toothpick, fertilizer, potting soil, firewood, charcoal, lighter fluid, limestone, dye, aluminum, utensil, cutlery, straw
`;

export const NO_FOOD: ReadonlySet<string> = new Set(
  THINGS.split(',').map(name => wordsOf(name).join(' ')),
);

/** Whether a longer name of a food contains the word: hot dogs are no dogs, and angel hair pasta is no hair. */
function isWithinName(words: readonly string[], place: number) {
  for (let start = Math.max(0, place - LONGEST_NAME); start <= place; start++) {
    for (let end = Math.max(place, start + 1) + 1; end <= start + LONGEST_NAME; end++) {
      if (end <= words.length && foodWithName(words.slice(start, end))) return true;
    }
  }
  return false;
}

/** Whether the word there, or it and the next one, name a thing: "shampoo", "bath salts". */
export const isThing = (words: readonly string[], place: number) =>
  NO_FOOD.has(`${words[place]} ${words[place + 1] ?? ''}`) ||
  (NO_FOOD.has(words[place]) && !isWithinName(words, place));

export function isNoFood(title: string) {
  const words = wordsOf(title);
  return words.some((_, place) => isThing(words, place));
}
