import { areSeveralThings, foodWithName, withoutErrand } from '../foods/whichFood.ts';
import { typedItem } from './typedItem.ts';

/** Reads "milk and a dozen eggs" as two items, but "mac and cheese" as one. */
export function typedItems(text: string) {
  const whole = typedItem(text);
  if (foodWithName(whole.title)) return [whole];
  const items = withoutErrand(text)
    .split(/ +(?:and|&|\+) +/i)
    .map(typedItem);
  return areSeveralThings(items.map(({ title }) => title)) ? items : [whole];
}
