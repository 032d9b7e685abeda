import {
  type FieldNode,
  GraphQLError,
  Kind,
  type SelectionSetNode,
  type ValidationContext,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';

/** The application's largest document asks for a tenth of this. */
const MOST_FIELDS = 1000;

/**
 * How long the server may work on one document. The times below are those for a household with a
 * lot of data.
 */
const MOST_MILLISECONDS = 1000;
const USUAL_MILLISECONDS = 10;

/** The fields that take longer, because they search long tables, hash a password or send a mail. */
const MILLISECONDS: Record<string, number | undefined> = {
  allProducts: 20,
  closestStoreLocation: 50,
  filteredRecipeSet: 80,
  findStoreLocationsByZipCode: 50,
  householdPurchases: 50,
  planCategoryPastPurchases: 50,
  shoppingCarts: 50,
  storeLocations: 50,
  userRecipes: 50,

  importRecipe: 200,
  loginUser: 200,
  passwordResetCodeRequest: 200,
  registerUser: 200,
  resetPassword: 400,
  updateUser: 200,
  // More than half of the limit, so that one document can send only one mail.
  resetPasswordRequest: MOST_MILLISECONDS / 2 + 1,
};

const MOST_TOKENS = 5000;

export const TOO_MUCH = 'This request is too large';

/** Counts every query and mutation, also if the same one is repeated under many names. */
function timeLimit(context: ValidationContext) {
  const schema = context.getSchema();
  const roots = [schema.getQueryType(), schema.getMutationType()];
  let milliseconds = 0;
  return {
    Field({ name }: FieldNode) {
      if (!roots.some(root => root === context.getParentType())) return;
      milliseconds += MILLISECONDS[name.value] ?? USUAL_MILLISECONDS;
    },
    Document: {
      leave() {
        if (milliseconds > MOST_MILLISECONDS) context.reportError(new GraphQLError(TOO_MUCH));
      },
    },
  };
}

/**
 * Counts the fields as they will be answered, because a few fragments that use each other twice can
 * ask for millions.
 */
function fieldLimit(context: ValidationContext) {
  const inFragments = new Map<string, number>();

  function fieldsOfFragment(name: string) {
    const known = inFragments.get(name);
    if (known !== undefined) return known;
    // Another rule refuses fragments that contain themselves. Here they must only not lead to an
    // endless loop.
    inFragments.set(name, 0);
    const fields = fieldsOf(context.getFragment(name)?.selectionSet);
    inFragments.set(name, fields);
    return fields;
  }

  const fieldsOf = (set?: SelectionSetNode): number =>
    (set?.selections ?? []).reduce(
      (total, selection) =>
        total +
        (selection.kind === Kind.FRAGMENT_SPREAD
          ? fieldsOfFragment(selection.name.value)
          : Number(selection.kind === Kind.FIELD) + fieldsOf(selection.selectionSet)),
      0,
    );

  return {
    OperationDefinition({ selectionSet }: { selectionSet: SelectionSetNode }) {
      if (fieldsOf(selectionSet) > MOST_FIELDS) {
        context.reportError(new GraphQLError(TOO_MUCH));
      }
    },
  };
}

/** Refuses documents that would keep the server busy for too long. */
export const documentLimits: Plugin = {
  onParse({ parseFn, setParseFn }) {
    setParseFn((source, options) => parseFn(source, { ...options, maxTokens: MOST_TOKENS }));
  },
  onValidate({ addValidationRule }) {
    addValidationRule(fieldLimit);
    addValidationRule(timeLimit);
  },
};
