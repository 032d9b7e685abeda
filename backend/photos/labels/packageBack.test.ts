import assert from 'node:assert/strict';
import { test } from 'node:test';
import { packageBackIn } from './packageBack.ts';

const back = (lines: string[], confidence = 95) =>
  packageBackIn(
    lines.map((line, row) => ({
      words: [...line.matchAll(/\S+/g)].map(({ 0: text, index }) => ({
        text,
        confidence,
        left: index * 6,
        right: (index + text.length) * 6,
        top: row * 15,
        bottom: row * 15 + 10,
      })),
      block: 0,
    })),
  );

test('a list of ingredients counts only if it is read surely and to its end', () => {
  const list = [
    'INGREDIENTS: OATS, SUGAR, AL-',
    'monds, salt.',
    'MAY CONTAIN SOY',
    'Distributed by',
  ];
  assert.equal(back(list).ingredients, 'OATS, SUGAR, ALmonds, salt. MAY CONTAIN SOY');
  assert.equal(back(list, 60).ingredients, undefined);
  assert.equal(back(list.slice(0, 1)).ingredients, undefined);
});

test('nutrition facts count only if they make the printed calories', () => {
  const facts = (protein: string) =>
    back([
      '8 servings per container NET WT (440g)',
      'Serving size 2/3 cup (559)',
      'Calories 230',
      'Total Fat 89 10%',
      'Saturated Fat 1g 5%',
      'Sodium 160mg 7%',
      'Total Carbohydrate 37g 13%',
      `Protein ${protein}`,
    ]).nutrition;
  assert.deepEqual(facts('3g'), {
    servingInGrams: 55,
    perServing: {
      Calories: 230,
      Carbohydrates: 37,
      Fat: 8,
      Protein: 3,
      'Saturated Fat': 1,
      Sodium: 0.16,
    },
  });
  assert.equal(facts('83g'), undefined);
});
