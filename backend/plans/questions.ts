import { changedList } from '../core/changedList.ts';
import type { Context } from '../core/context.ts';
import { one, run } from '../core/database.ts';
import { success } from '../core/errors.ts';
import { changed } from '../core/events.ts';
import { defineResolvers } from '../core/resolvers.ts';
import type { QuestionAnswer } from './tables.ts';

type Question = 'DIET_PREFERENCE' | 'ALLERGENS';

const answerOf = (userId: number, question: Question) =>
  one<QuestionAnswer>(
    'SELECT * FROM questionAnswers WHERE userId = ? AND question = ?',
    userId,
    question,
  );

const answerTo = (question: Question) => (_: unknown, __: unknown, context: Context) =>
  answerOf(context.requireUser().id, question);

/** Returns the answers that the user has chosen. There are none before the question was asked. */
export const chosenAnswers = (userId: number, question: Question): string[] =>
  JSON.parse(answerOf(userId, question)?.answerList ?? '[]');

export const questionResolvers = defineResolvers({
  Query: {
    dietFilters: answerTo('DIET_PREFERENCE'),
    allergenFilters: answerTo('ALLERGENS'),
  },
  QuestionNode: {
    answerList: ({ answerList }) => JSON.parse(answerList),
  },
  Mutation: {
    questionAnswerMutation(_, { answerList, added, removed, ...asked }, context) {
      const { id, householdId } = context.requireUser();
      const question = (asked.questionKey ?? asked.questionText) as Question;
      const answers =
        added || removed
          ? changedList(chosenAnswers(id, question), added, removed)
          : (answerList ?? []).filter(text => text !== null);
      run(
        `INSERT INTO questionAnswers (userId, question, answerList) VALUES (?, ?, ?)
         ON CONFLICT (userId, question) DO UPDATE SET answerList = excluded.answerList`,
        id,
        question,
        JSON.stringify(answers),
      );
      // The answers decide which recipes suit the user.
      changed(householdId, 'recipes');
      changed(householdId, 'collections');
      return { ...success, question: answerOf(id, question) };
    },
  },
});
