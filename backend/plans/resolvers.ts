import type { Context } from '../core/context.ts';
import { one, run } from '../core/database.ts';
import { success } from '../core/errors.ts';
import { defineResolvers } from '../core/resolvers.ts';
import type { QuestionAnswer } from './tables.ts';

const answerTo = (question: string) => (_: unknown, __: unknown, context: Context) =>
  one<QuestionAnswer>(
    'SELECT * FROM questionAnswers WHERE userId = ? AND question = ?',
    context.requireUser().id,
    question,
  );

export const resolvers = defineResolvers({
  Query: {
    dietFilters: answerTo('DIET_PREFERENCE'),
    allergenFilters: answerTo('ALLERGENS'),
  },
  QuestionNode: {
    answerList: ({ answerList }) => JSON.parse(answerList),
  },
  Mutation: {
    questionAnswerMutation(_, answer, context) {
      run(
        `INSERT INTO questionAnswers (userId, question, answerList) VALUES (?, ?, ?)
         ON CONFLICT (userId, question) DO UPDATE SET answerList = excluded.answerList`,
        context.requireUser().id,
        answer.questionKey ?? answer.questionText,
        JSON.stringify((answer.answerList ?? []).filter(text => text !== null)),
      );
      return success;
    },
  },
});
