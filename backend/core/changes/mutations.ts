import {
  defaultFieldResolver,
  type GraphQLArgument,
  type GraphQLDirective,
  type GraphQLField,
  GraphQLFloat,
  type GraphQLObjectType,
  type GraphQLOutputType,
  type GraphQLSchema,
  GraphQLString,
  getDirectiveValues,
  getNamedType,
  isListType,
  isNonNullType,
  isObjectType,
} from 'graphql';
import { ANSWERS } from '../../schema/answers.ts';
import { onceStored, transaction, writtenRows } from '../database/database.ts';
import type { Context } from '../graphql/context.ts';
import type { Area } from '../graphql/contract.d.ts';
import { endStretch } from '../presentWork.ts';
import { isNotFound, refusalMessage, refuse } from '../refusals/errors.ts';
import { currentNumber } from './changes.ts';
import { overtakenFields, presentChangeTime, type TimeArguments } from './changeTimes.ts';
import { announceAreas } from './events.ts';
import { answerOnce, keepAnswer, type MutationAnswer } from './repeatedChanges.ts';
import { beforeUnknownMove, isForForgottenHousehold, timeOfChange } from './timeOfChange.ts';

// Every mutation is wrapped here, so that its resolver holds only the rule. The wrapper stores all
// of a change or nothing, answers a refusal, orders the change by the time at which it was made,
// recognises one that is sent again, and announces the areas that the schema names to the
// household's devices.

export const isSecret = ({ astNode }: GraphQLField<unknown, unknown>) =>
  astNode?.directives?.some(({ name }) => name.value === 'secret') ?? false;

const fieldsOf = (type: GraphQLOutputType) => {
  const named = getNamedType(type);
  return isObjectType(named) ? Object.values(named.getFields()) : [];
};

/** Returns whether an answer can hold a secret itself, or in one of its records. */
export const canHoldSecrets = (payload: GraphQLOutputType) =>
  fieldsOf(payload).some(field => isSecret(field) || fieldsOf(field.type).some(isSecret));

/**
 * Versions from before 2027 say in arguments when and where a change was made, and not in headers.
 * They can go once `MIN_VERSION` excludes those versions.
 */
const EARLIER_ARGUMENTS = [
  { name: 'madeSecondsAgo', type: GraphQLFloat, extensions: {} },
  { name: 'deviceUuid', type: GraphQLString, extensions: {} },
] as GraphQLArgument[];

type Resolved = object | null | undefined | Promise<object | null | undefined>;

/** Returns what the answers of a mutation have in common, by the fields of their type. */
function answersOf(payload: GraphQLObjectType) {
  const fields = payload.getFields();
  const state = ['success', 'ok'].find(name => name in fields);
  const lists = Object.values(fields).filter(
    ({ type }) => isNonNullType(type) && isListType(type.ofType),
  );
  const emptyLists = Object.fromEntries(lists.map(({ name }) => [name, []]));
  return {
    done: (answer: object | null | undefined): MutationAnswer =>
      state ? { [state]: true, ...answer } : answer,
    /** Throws the error again if it is no refusal, or if the answer has no place for one. */
    refused(error: unknown): MutationAnswer {
      const message = refusalMessage(error);
      if (!state || !message) throw error;
      return { ...emptyLists, [state]: false, message };
    },
  };
}

function wrap(field: GraphQLField<unknown, Context>, areas: readonly Area[]) {
  const { resolve = defaultFieldResolver } = field;
  const payload = getNamedType(field.type) as GraphQLObjectType;
  const { done, refused } = answersOf(payload);
  const known = field.args.map(({ name }) => name);
  const earlier = EARLIER_ARGUMENTS.filter(({ name }) => !known.includes(name));
  field.args = [...field.args, ...earlier];

  field.resolve = (row, given: TimeArguments, context, info) => {
    const ofContract = Object.fromEntries(
      Object.entries(given).filter(([name]) => known.includes(name)),
    );
    const refusalOf = (error: unknown) => {
      context.isGone = isNotFound(error);
      return refused(error);
    };

    function change() {
      // The user may have moved to another household while the request waited.
      const householdId = context.user && context.renewUser().householdId;
      const changeTime = timeOfChange(context.made ?? given);
      context.changeTime = context.user
        ? beforeUnknownMove(changeTime, context.user, context.memberSince)
        : changeTime;
      context.overtaken = [];
      const rowsBefore = writtenRows();

      function announce(latestBefore: number) {
        if (!householdId || writtenRows() === rowsBefore) return;
        onceStored(() => announceAreas(householdId, areas, latestBefore));
      }

      function finish(answer: object | null | undefined, latestBefore: number) {
        announce(latestBefore);
        const whole = done(answer);
        if (isKept) keepAnswer(context, whole);
        return whole;
      }

      const latestBefore = currentNumber();
      try {
        if (context.user && isForForgottenHousehold(context.user, context.memberSince)) {
          refuse(ANSWERS.otherHousehold);
        }
        const answer = transaction(() => {
          const answered = presentChangeTime.run(context.changeTime, () =>
            overtakenFields.run(
              context.overtaken ?? [],
              () => resolve(row, ofContract, context, info) as Resolved,
            ),
          );
          return answered instanceof Promise ? answered : finish(answered, latestBefore);
        });
        if (!(answer instanceof Promise)) return answer;
        // Meanwhile, others have changed the same areas, so all of them are announced.
        const latest = Number.POSITIVE_INFINITY;
        return answer
          .finally(endStretch)
          .then(answered => finish(answered, latest))
          .catch(error => {
            // The first parts of a long change are made.
            announce(latest);
            return refusalOf(error);
          });
      } catch (error) {
        return refusalOf(error);
      }
    }

    // The id belongs to the whole request, and devices send each change in a request of its own.
    const isOnlyChange = info.operation.selectionSet.selections.length === 1;
    const isKept = isOnlyChange && !canHoldSecrets(payload);
    return isKept ? answerOnce(context, change) : change();
  };
}

export function wrapMutations(schema: GraphQLSchema) {
  const changes = schema.getDirective('changes') as GraphQLDirective;
  for (const field of Object.values(schema.getMutationType()?.getFields() ?? {})) {
    const named = field.astNode && getDirectiveValues(changes, field.astNode);
    wrap(field, (named?.in ?? []) as Area[]);
  }
  return schema;
}
