import { wordsOf } from './words.ts';

/** What shops sell besides food. One of these words is enough, whatever it smells of. */
const NO_FOOD = new Set(
  wordsOf(`
  soap shampoo conditioner detergent softener bleach cleaner cleaning cleanser disinfectant sanitizer
  toothpaste toothbrush mouthwash floss dental fluoride deodorant antiperspirant lotion moisturizer sunscreen
  sunblock makeup mascara lipstick cosmetic cologne perfume aftershave shaving shave razor hair skin facial
  bath shower deodorizer freshener candle incense scented unscented fragrance aromatherapy
  diaper wipe tampon pad pantyliner tissue towel napkin toilet bathroom
  foil parchment ziploc trash garbage sponge scrub scrubber scour brush mop broom glove
  dog cat pet puppy kitten bird litter aquarium
  tablet capsule caplet softgel vitamin supplement medicine medicated antacid laxative allergy relief ointment
  bandage cough pain fever ibuprofen acetaminophen aspirin
  battery bulb lightbulb charger cable toy pen pencil notebook magazine
  pan skillet saucepan cutlery spatula mug tumbler thermos lid towelette
  fertilizer soil seedling firewood charcoal lighter
  dye
`),
);

export const isNoFood = (title: string) => wordsOf(title).some(word => NO_FOOD.has(word));
