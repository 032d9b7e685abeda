import { changeUser, createUser } from '../../accounts/accounts.ts';
import { addRow, all } from '../../core/database/database.ts';
import type { Recipe } from '../../recipes/tables.ts';
import { portraitOf } from '../portraits.ts';

/** Users who write reviews. Nobody can sign in as one of them. */
const COOKS: [firstName: string, lastName: string][] = [
  ['Tomás', 'Rivera'],
  ['Maya', 'Lindqvist'],
  ['Priya', 'Raman'],
  ['Walter', 'Brandt'],
  ['Aiko', 'Mori'],
  ['Denise', 'Carter'],
  ['Luca', 'Ferrante'],
  ['Hannah', 'Weiss'],
  ['Kofi', 'Mensah'],
];

/** The reviews of each recipe, by the name of its first picture. */
const REVIEWS: Record<string, string[]> = {
  pancakes: [
    'Maya 5 I finally stopped stirring when the recipe told me to. Never going back.',
    'Kofi 5 My daughters counted the bubbles. Twelve pancakes, gone in ten minutes.',
    'Walter 4 Very good. I use half of the sugar.',
  ],
  'overnight-oats': ['Hannah 5 Made five jars on Sunday. The last one on Friday was the best.'],
  shakshuka: [
    'Tomás 5 Put the pan on the table and everybody went quiet.',
    'Denise 4 Needed a few more minutes for the whites. The sauce is wonderful.',
  ],
  omelet: ['Luca 5 Ninety seconds, really. Have everything ready before the eggs go in.'],
  'cinnamon-rolls': [
    'Denise 5 Shaped them at night, baked them in the morning. The neighbors came over “by chance”.',
    'Maya 5 The first yeast dough that worked for me. The icing in two rounds is the trick.',
    'Walter 4 A long job, but it says so. Worth it for a birthday.',
  ],
  granola: ['Hannah 5 Don’t stir! I did the first time and got crumbs. Second time: clusters.'],
  'spaghetti-pomodoro': [
    'Luca 5 This is how my grandmother made it, down to the cup of pasta water.',
    'Priya 5 Twenty minutes, and better than what we used to order.',
  ],
  lasagna: [
    'Luca 5 Two days of leftovers, on purpose. Wait the fifteen minutes before cutting!',
    'Kofi 5 Fed eleven people and got asked for the recipe four times.',
    'Hannah 4 Takes all afternoon. I would do it again next Sunday.',
  ],
  'mushroom-risotto': ['Aiko 4 Stopped one ladle earlier and it was perfect for us.'],
  'mac-and-cheese': [
    'Denise 5 The mustard! You don’t taste it, but you miss it when it isn’t there.',
  ],
  'pad-thai': ['Aiko 4 Cut everything first, it goes fast. I add a little more lime.'],
  'fried-rice': ['Kofi 5 Tuesday’s rice, Wednesday’s dinner. Ten minutes is honest.'],
  paella: ['Tomás 4 The crust came out right on the second try. Really don’t stir.'],
  bibimbap: ['Aiko 5 Many small steps, none of them hard. The kitchen looked like a market.'],
  'tomato-soup': [
    'Hannah 5 Blackened edges are not a mistake. They are the soup.',
    'Priya 5 Froze half of it. It came back as good as new.',
  ],
  'chicken-noodle-soup': ['Walter 5 My wife had a cold. She says it was the soup, not the pills.'],
  'squash-soup': ['Maya 5 My son, who eats nothing orange, had two bowls.'],
  'miso-ramen': [
    'Aiko 5 For a weeknight this is astonishing. Take the pot off the heat before the miso goes in.',
  ],
  'onion-soup': ['Walter 5 An hour for onions seemed silly. It isn’t.'],
  dal: [
    'Priya 5 Close to home. I fry a few curry leaves with the garlic.',
    'Tomás 4 Cheap, warm and quick. The butter at the end is everything.',
  ],
  'chana-masala': ['Priya 5 Brown the onions longer than you dare.'],
  pizza: [
    'Luca 5 Upside-down baking sheet, full heat. My oven is a pizza oven now.',
    'Denise 4 Dough was sticky, but it forgave me.',
  ],
  chili: ['Kofi 5 Nobody noticed that there was no meat. Nobody guessed the cocoa.'],
  'tikka-masala': [
    'Priya 4 Char the chicken well. We like it with less cream.',
    'Maya 5 Canceled our usual delivery.',
  ],
  'smash-burger': [
    'Kofi 5 Open a window, heat the pan until it smokes, press once. Best burger I have made.',
  ],
  'pulled-pork': ['Denise 5 Put it on at seven in the morning, came home to a miracle.'],
  'roast-chicken': [
    'Walter 5 The potatoes under the chicken. That is all I have to say.',
    'Hannah 5 Salted it the night before. The skin cracked like glass.',
  ],
  bourguignon: ['Luca 5 Brown in three batches. I tried two, and the recipe was right.'],
  'greek-salad': ['Tomás 5 Salt the tomatoes first and drink what is left in the bowl.'],
  'miso-salmon': [
    'Aiko 5 Watch it closely for the last two minutes: blistered is good, black isn’t.',
  ],
  'fish-tacos': ['Tomás 5 Ate them standing up, as told.'],
  hummus: ['Hannah 5 Four minutes of blending feel wrong and are right.'],
  guacamole: ['Tomás 5 No blender, thank you. Somebody had to say it.'],
  'chocolate-chip-cookies': [
    'Maya 5 Chill the dough! The tray I didn’t chill became one big cookie.',
    'Denise 5 Brown butter ruined all other cookies for me.',
    'Hannah 4 Took them out at eleven minutes. Soft for three days, if you hide them.',
  ],
  tiramisu: ['Luca 5 One second per ladyfinger. Count!'],
  'banana-bread': ['Walter 4 At last a use for black bananas. I leave out a third of the sugar.'],
  'carrot-cake': ['Maya 5 Made it a day ahead. Good thing that I hid it.'],
  'peach-crisp': ['Denise 5 Vanilla ice cream is indeed not optional.'],
  'masala-chai': ['Priya 5 Let it rise twice. The second time makes the difference.'],
};

/** Returns the stars of a rating without a text. Most are high, and some recipes have none. */
function silentStars(recipe: number, cook: number) {
  if (recipe % 12 === 7 || (recipe + cook * 3) % 5 > 2) return null;
  return [5, 4, 5, 5, 4, 3, 5][(recipe * 3 + cook) % 7];
}

export function seedReviews() {
  const cooks = COOKS.map(([firstName, lastName]) => {
    const user = createUser({ firstName, lastName, isRegistered: 1 });
    changeUser(user.id, { profilePictureUrl: portraitOf(firstName) });
    return user;
  });
  const recipes = all<Recipe>`SELECT * FROM recipes ORDER BY id`;
  for (const [place, { id, imageFile, publishedAt }] of recipes.entries()) {
    const written = REVIEWS[imageFile?.match(/(\w[\w-]*)\.webp$/)?.[1] ?? ''] ?? [];
    const published = Date.parse(publishedAt ?? '');
    for (const [cook, { id: userId, firstName }] of cooks.entries()) {
      const said = written.find(review => review.startsWith(`${firstName} `));
      const [, stars, review] = said?.match(/^\S+ (\d) (.+)$/) ?? [];
      const ratingScore = said ? Number(stars) : silentStars(place, cook);
      if (!ratingScore) continue;
      const age = (Date.now() - published) * ((cook + 1) / (cooks.length + 1));
      const recordedAt = new Date(published + age).toISOString();
      addRow('ratings', {
        userId,
        subjectType: 'RECIPE',
        subjectId: id,
        ratingScore,
        review,
        recordedAt,
      });
    }
  }
}
